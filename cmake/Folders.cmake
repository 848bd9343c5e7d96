# The folders of src/, from the bottom up. A folder includes only headers of folders that it names here,
# and of those that these name.

module(engine/base)
module(engine/text USES engine/base engine/time)
module(engine/time USES engine/base)
module(engine/object USES engine/base)
module(engine/routine USES engine/object engine/time)
module(engine/scene USES engine/routine engine/time engine/object)
module(engine/tween USES engine/scene)
module(engine/platform USES engine/object engine/time)
module(engine/reflect USES engine/scene engine/text)
module(engine/content USES engine/reflect PACKAGES yaml-0.1)
module(engine/input USES engine/scene)
module(engine/render USES engine/content engine/platform PACKAGES epoxy libpng)
module(engine/physics USES engine/render)
module(engine/animation USES engine/content engine/tween)
module(engine/canvas USES engine/render engine/input PACKAGES freetype2 harfbuzz librsvg-2.0)
module(engine/audio USES engine/content PACKAGES sdl2)

module(model/values USES engine/text)
module(utility/core USES model/values PACKAGES muparser openssl)
module(utility/runtime USES utility/core engine/tween engine/platform)
