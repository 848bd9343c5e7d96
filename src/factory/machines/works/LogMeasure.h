#pragma once
#include "app/world/GameConfig.h"

/// Lengths in the works are written for logs that are 1.5 thick. This is the same length beside ours.
inline float LogMeasure(float length) { return length * GameConfig::Instance().LogDiameter() / 1.5f; }
