#include "ui/framework/AssetSelectorMono.h"

#include "engine/reflect/Describe.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetSelectorMono) {
  type.Field<&AssetSelectorMono::selector>("selector");
  type.Field<&AssetSelectorMono::cache>("cache");
  type.Method<&AssetSelectorMono::GetAsset>("GetAsset");
  type.Method<&AssetSelectorMono::TriggerChangedAll>("TriggerChangedAll");
}

}  // namespace Zumo::AssetManager
