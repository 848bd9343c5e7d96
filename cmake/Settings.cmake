# What a build can set, and which folder reads it: cmake -DVERSION_NAME=1.1.0 build/game
# A build folder keeps its values, also when they change here.

set(TIME_ENDPOINT "" CACHE STRING
    "A web address that is asked for the time; it answers {\"t\": \"<seconds since 1970>\"}. Without one, the \
clock of a machine that has no network counts as right")
target_compile_definitions(services_persistence_time PRIVATE TIME_ADDRESS="${TIME_ENDPOINT}")

# These make the key that proves where a list of timed events comes from. Game and server have to agree.
set(EVENT_KEY_FIRST "Q02ST7M9IK01FYYT5NOZ" CACHE STRING "20 capitals and digits")
set(EVENT_KEY_SECOND "P38Q1TO73RKTS6H1FA5T" CACHE STRING "20 others")
set(EVENT_KEY_MIX "ksRj4aNjBRDinjXZNXa7wvKpxovYN7UHGTh0gU7btdwxWY9M6u4MlUUUKnudWeXv" CACHE STRING
    "64 letters and digits")
target_compile_definitions(services_persistence_server_host PRIVATE
  EVENT_KEY_FIRST="${EVENT_KEY_FIRST}" EVENT_KEY_SECOND="${EVENT_KEY_SECOND}" EVENT_KEY_MIX="${EVENT_KEY_MIX}")

set(PREFERENCES_KEY "q7Kd.2rVx-Wm9uTz" CACHE STRING
    "16 characters that scramble the record of purchases. Never change it: no other key can read what is stored")
target_compile_definitions(services_persistence PRIVATE PREFERENCES_KEY="${PREFERENCES_KEY}")

set(VERSION_NAME "1.0.0" CACHE STRING "The version that players see")
set(VERSION_CODE 1 CACHE STRING "A whole number that grows with every release")
set(PACKAGE_NAME "timbrex" CACHE STRING "What a store knows the game by")
set(STORE_PAGE "" CACHE STRING "The web address of a game's page in the store, to which that name is added; empty: no store")
target_compile_definitions(app_world PRIVATE VERSION_NAME="${VERSION_NAME}" VERSION_CODE=${VERSION_CODE}
                           PACKAGE_NAME="${PACKAGE_NAME}" STORE_PAGE="${STORE_PAGE}")
set(VERSION_YEAR 2026 CACHE STRING "When that version was made: a clock that shows an earlier year is wrong")
target_compile_definitions(services_persistence_time PRIVATE VERSION_YEAR=${VERSION_YEAR})

set(FB_PAGE "" CACHE STRING "The web address of the game's page on Facebook; empty: players see no button for it")
set(INSTAGRAM_PAGE "" CACHE STRING "The same for its page on Instagram")
set(MAKER_PAGE "" CACHE STRING "The same for the web site of its makers")
target_compile_definitions(screens_general PRIVATE FB_PAGE="${FB_PAGE}" INSTAGRAM_PAGE="${INSTAGRAM_PAGE}"
                           MAKER_PAGE="${MAKER_PAGE}")
