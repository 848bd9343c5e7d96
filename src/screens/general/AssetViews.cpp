#include "screens/general/AssetViews.h"

#include <algorithm>
#include <filesystem>

#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"
#include "engine/text/Unicode.h"

DESCRIBE(AssetEntryView) {
  type.Property<&AssetEntryView::DisplayName>("DisplayName");
  type.Property<&AssetEntryView::AssetType>("AssetType");
  type.Property<&AssetEntryView::Preview>("Preview");
  type.Method<&AssetEntryView::Load>("Load");
  type.Method<&AssetEntryView::Release>("Release");
}
DESCRIBE(AssetGroupView) {
  type.Field<&AssetGroupView::entryView>("entryView");
  type.Property<&AssetGroupView::Current>("Current");
  type.Property<&AssetGroupView::DisplayName>("DisplayName");
  type.Property<&AssetGroupView::TotalEntries>("TotalEntries");
  type.Property<&AssetGroupView::LoadedEntries>("LoadedEntries");
  type.Property<&AssetGroupView::NonNullEntries>("NonNullEntries");
  type.Property<&AssetGroupView::AddressableEntries>("AddressableEntries");
  type.Property<&AssetGroupView::EntryCounts>("EntryCounts");
  type.Method<&AssetGroupView::NextEntry>("NextEntry");
  type.Method<&AssetGroupView::PreviousEntry>("PreviousEntry");
  type.Method<&AssetGroupView::Load>("Load");
  type.Method<&AssetGroupView::Release>("Release");
}
DESCRIBE(AssetManagerView) {}

// ---- an entry

std::string AssetEntryView::DisplayName() const {
  if (!Data()) return {};
  const Zumo::AssetManager::AssetAddress& address = Data()->address;
  return address.path.empty() ? address.id : std::filesystem::path(address.path).filename().string();
}

std::string AssetEntryView::AssetType() const {
  const engine::Object* asset = Data() ? Data()->RuntimeAsset() : nullptr;
  return asset ? engine::See(*asset).type->ShortName() : "NULL";
}

engine::Sprite* AssetEntryView::Preview() const {
  engine::Object* asset = Data() ? Data()->RuntimeAsset() : nullptr;
  if (auto* sprite = dynamic_cast<engine::Sprite*>(asset)) return sprite;
  const auto& manager = ::AssetManager::Instance();
  return asset ? manager.FunnySprite() : manager.SadSprite();
}

void AssetEntryView::Load() {
  if (Data()) Data()->Load();
}
void AssetEntryView::Release() {
  if (Data()) Data()->Release();
}

void AssetEntryView::Listen(bool listen) {
  if (Data()) Follow<&AssetEntryView::OnEntryLoaded>(Data()->OnLoaded, this, listen);
}

// ---- a group

void AssetGroupView::SetData(const engine::Value& data) {
  LifeCycleView::SetData(data);
  Entries.clear();
  if (Data()) {
    for (const auto& entry : Data()->entries) Entries.emplace_back(entry.get());
  }
  std::stable_sort(Entries.begin(), Entries.end(), [](const auto& a, const auto& b) {
    return engine::ToLower(a->address.path) < engine::ToLower(b->address.path);
  });
  currentIndex_ = 0;
  ReloadEntryView();
}

void AssetGroupView::Listen(bool listen) {
  for (const auto& entry : Entries) Follow<&AssetGroupView::OnEntryLoaded>(entry->OnLoaded, this, listen);
}

AssetEntry* AssetGroupView::Current() const {
  return currentIndex_ < Entries.size() ? Entries[currentIndex_].Get() : nullptr;
}

void AssetGroupView::Step(int by) {
  if (Entries.empty()) return;
  currentIndex_ = (currentIndex_ + Entries.size() + static_cast<std::size_t>(by)) % Entries.size();
  ReloadEntryView();
}

void AssetGroupView::ReloadEntryView() {
  if (!entryView) return;
  entryView->TearDown();
  entryView->Setup(Current());
}

void AssetGroupView::Load() {
  if (Data()) Data()->Load();
}
void AssetGroupView::Release() {
  if (Data()) Data()->Release();
}

// ---- all

void AssetManagerView::Listen(bool listen) {
  if (!Data()) return;
  for (const auto& entry : Data()->Entries) {
    Follow<&AssetManagerView::OnEntryLoaded>(entry->OnLoaded, this, listen);
  }
}
