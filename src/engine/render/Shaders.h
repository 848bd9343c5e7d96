#pragma once

// The texts of the shaders.

namespace engine::shaders {

extern const char* const kFrame;  // stands before all of them

extern const char* const kPlace;  // stands before the next, and before that of the shadow
extern const char* const kSurfaceVertex;
extern const char* const kSunlight;  // stands before the next, and before that of what rests
extern const char* const kSurfaceFragment;
extern const char* const kShadowVertex;
extern const char* const kShadowFragment;
extern const char* const kPatchVertex;
extern const char* const kPatchFragment;
extern const char* const kHaloVertex;
extern const char* const kHaloFragment;
extern const char* const kScreenVertex;
extern const char* const kSmoothFragment;
extern const char* const kSoftenFragment;
extern const char* const kRestingFragment;

}  // namespace engine::shaders
