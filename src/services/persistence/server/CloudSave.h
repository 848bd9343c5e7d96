#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "services/persistence/BinarySerializer.h"
#include "services/persistence/DataStorage.h"

namespace Corvane {

/// Brings a copy of the player's game to the server, and back. A backup is one gzip stream: ten offsets, then
/// the records of the storages one after the other, as they stand in their files.
class CloudSave {
 public:
  enum class State : std::int32_t { None, Downloading, Uploading, Free };
  friend DESCRIBED_ENUM(State, None, Downloading, Uploading, Free);
  using Storages = std::vector<DataStorage<PersistentData>*>;
  using Completion = std::function<void(bool)>;

  static constexpr std::size_t MAXIMUM_STORAGE = 10;

  explicit CloudSave(Storages storages) : storages_(std::move(storages)) {}

  State CurrentState() const { return state_; }
  engine::Event<> OnStateChanged;
  engine::Event<> OnReloadBegin;  // another game is about to take the place of this one
  engine::Event<> OnReloadEnd;    // the storages hold it

  /// What the storages hold now. Without a player who has signed in there is nothing to do, which counts as
  /// done.
  void Upload(const Completion& onCompleted = {});
  /// The backup takes the place of the game, if there is a whole one.
  void Download(const Completion& onCompleted = {});

  std::string Serialize() const;
  /// Into the DownloadedData of the storages: all of them, or none if anything is missing or cannot be read.
  /// What the game has got since begins empty. Throws when a newer version of the game has made it.
  bool Deserialize(std::string_view backup);
  /// That was played on another device: this one has neither sent it nor made it its game.
  bool IsDownloadedDataNew() const;
  /// Makes that the game. False when there is none. With `needReload` the worlds are built anew; without,
  /// they must not have begun.
  bool ApplyDownloadedData(bool needReload);

 private:
  bool CanBegin(const char* task, const Completion& onCompleted) const;
  /// A callback that sets it free again.
  Completion Begin(State state, const Completion& onCompleted);
  void ChangeState(State state);
  std::vector<std::shared_ptr<PersistentData>> ReadRecords(std::string_view backup) const;
  void ReplaceRecords();
  /// In any of the worlds.
  double LastActiveTime(bool ofDownloaded) const;

  Storages storages_;
  BinarySerializer serializer_;
  State state_ = State::Free;
};

}  // namespace Corvane
