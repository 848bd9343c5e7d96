// The headers that every library shares are compiled with this file, once.
