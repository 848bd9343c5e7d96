# The folders of src/, from the bottom up. A folder includes only headers of folders that it names here,
# and of those that these name.

module(engine/base)
module(engine/text USES engine/base engine/time)
module(engine/time USES engine/base)
module(engine/object USES engine/base)
module(engine/routine USES engine/object engine/time)
module(engine/scene USES engine/routine engine/time engine/object)
module(engine/input USES engine/scene)
module(engine/platform USES engine/input PACKAGES libcurl epoxy sdl2)
module(engine/reflect USES engine/scene engine/text)
module(engine/tween USES engine/reflect)
module(engine/content USES engine/reflect engine/platform PACKAGES yaml-0.1)
module(engine/render USES engine/content engine/platform PACKAGES epoxy libpng libturbojpeg librsvg-2.0)
module(engine/physics USES engine/render)
module(engine/animation USES engine/content engine/tween)
module(engine/canvas USES engine/render engine/input engine/tween PACKAGES freetype2 harfbuzz fontconfig icu-uc)
module(engine/audio USES engine/content PACKAGES sdl2)

module(model/values USES engine/text engine/content)
module(utility/core USES model/values engine/object PACKAGES muparser openssl)
module(utility/runtime USES utility/core engine/reflect engine/tween engine/platform)
module(utility/presentation USES engine/animation engine/canvas engine/physics engine/render utility/runtime)
module(utility/values USES utility/core)
module(utility/triggers USES utility/presentation)
module(utility/placing USES utility/presentation motion)
module(ui/framework USES engine/canvas utility/runtime app/world model/idle services/persistence)
module(motion USES utility/runtime)
module(motion/search USES utility/core)
module(motion/paths USES motion motion/search)
module(motion/components USES motion/paths engine/animation)
module(model/idle USES ui/framework services/persistence services/ads app/world engine/render)
module(app/start USES engine/audio engine/render utility/runtime app/world)
module(services/persistence USES utility/runtime workshop services/store_analytics app/world PACKAGES openssl zlib)
module(services/persistence/time USES utility/runtime)
module(app/world USES utility/runtime utility/presentation engine/content ui/framework model/idle
       services/persistence services/persistence/time services/persistence/server services/store_analytics
       services/ads events_tutorial factory/machines factory/logistics outdoor commerce/orders progression
       workshop app/ui)
module(app/ui USES utility/presentation app/world engine/audio ui/framework model/idle events_tutorial)
module(factory/logistics USES app/world model/idle utility/presentation motion/components)
module(factory/machines USES app/world model/idle factory/logistics commerce/orders outdoor ui/framework
       engine/animation engine/render motion/components utility/presentation)
module(outdoor USES app/world app/ui model/idle factory/logistics factory/machines commerce/orders
       motion/components utility/presentation)
module(commerce/orders USES app/world model/idle utility/runtime factory/machines factory/logistics outdoor
       motion/components workshop progression services/store_analytics)
module(progression USES app/world)
module(workshop USES engine/reflect app/world commerce/orders)
module(events_tutorial USES app/world utility/runtime)
module(services/ads USES engine/object)
module(services/store_analytics USES app/world utility/runtime)
module(services/persistence/server USES engine/object)
