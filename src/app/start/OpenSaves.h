#pragma once

/// Looks through all that was saved before any of it is used. Throws with a sentence for the player when it
/// cannot be read now, or not by this version; everything is then as it was.
void OpenSaves();
