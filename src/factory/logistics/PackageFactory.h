#pragma once
#include <memory>
#include <string_view>

class IPackage;
class IPackageData;
namespace Corvane {
class PersistentData;
}
namespace engine {
class Type;
}

/// Makes views of goods, and knows how saves call their kinds.
namespace PackageFactory {

/// A kind of goods and its name in saves. Whoever has a kind of his own says so once, beside its DESCRIBE:
/// `const PackageFactory::Kind kMillingLog("MillingLog", engine::TypeOf<MillingLog>());`
struct Kind {
  Kind(const char* id, const engine::Type& type);
  Kind(const Kind&) = delete;

  const char* id;
  const engine::Type& type;
};

/// Null for an unknown id.
const engine::Type* GetPkgType(std::string_view typeId);
/// Null for a class that is no kind of goods.
const char* GetPkgTypeID(const engine::Type* type);
void WriteViewType(const engine::Type* type, Corvane::PersistentData& data,
                   std::string_view key = "viewType");
void WriteViewType(const IPackageData& record, Corvane::PersistentData& data,
                   std::string_view key = "viewType");
const engine::Type* GetViewType(const Corvane::PersistentData& data, std::string_view key = "viewType");

/// Null for goods that the world does not know.
IPackage* CreatePackage(const std::shared_ptr<IPackageData>& record);
/// The same, but such goods get something unseen that keeps their place.
IPackage* CreatePackageOrPlaceholder(const std::shared_ptr<IPackageData>& record);

}  // namespace PackageFactory
