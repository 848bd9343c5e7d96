#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <future>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"

namespace engine {

/// FNV-1a. A CRC would be the same for all files that end with their own.
std::uint64_t Checksum(const std::string& content);

/// The data folder, as the place of what a player has done. Files that are written together become valid
/// together, whenever the game is killed:
///
///   FILE-tmp    is written and flushed beside each old file.
///   save.list   then takes the place of the one before: names, checksums and the time. From now on the new
///               files count, and whoever finds them beside the old ones only has to rename them.
///   earlier/    holds whole sets of before: the last one, and the last one of each day.
///   kept/       holds what was there when something could not be read. The game never deletes it.
class SaveFolder {
 public:
  using Files = std::map<std::string, std::string>;  // contents by name
  using Judge = std::function<bool(const std::string& name, const std::string& content)>;

  static SaveFolder& Current();

  /// Before anything is read. It finishes what was written last. If one of the files is missing or not whole,
  /// it keeps all of them, and goes back to the newest set that is whole. Whatever else is wrong is thrown,
  /// by this or by `isWhole`, and leaves everything as it is.
  void Open(const std::vector<std::string>& names, const Judge& isWhole);

  /// Nothing when there is no such file. Throws when it cannot be read.
  std::optional<std::string> Read(const std::string& name);
  /// Returns when all is on the disk. Throws when it cannot be written; the old files then still count.
  void Write(Files files);
  /// The same on a thread, one after the other. Failure tells how it went.
  void WriteLater(Files files);
  bool IsWriting() const;
  /// Returns when nothing is being written any more. Whoever forks calls it first: no thread comes along.
  void Wait();
  /// Why the last save has failed, or lacks something; empty when all of it is on the disk.
  const std::string& Failure();

  /// Runs `save`, and returns what that would have written.
  Files Collect(const std::function<void()>& save);
  bool IsCollecting() const { return collected_; }
  /// Something could not be collected. The rest is written, but the save counts as failed.
  void Miss(const std::string& what);

  /// Something in the files cannot be used, and the next save will do without it: keeps them as they are.
  void Keep();
  /// Another game takes the place of this one. Nothing is damaged, so nobody needs to be told.
  void KeepReplaced();
  struct Loss {
    std::filesystem::path kept;
    std::optional<DateTime> backTo;  // UTC; when the set was saved that took their place
  };
  /// What could not be read in this run.
  const std::optional<Loss>& WhatWasLost() const { return loss_; }

 private:
  struct Set {
    DateTime time;                                   // UTC
    std::map<std::string, std::uint64_t> checksums;  // by name
  };
  static std::string ListOf(const Set& set);
  static std::optional<Set> ReadList(const std::filesystem::path& folder);
  static void FinishRenames(const std::filesystem::path& folder);
  static void KeepEarlier(const std::filesystem::path& folder, const Set& set, const Files& replaced);
  /// Returns what is valid then.
  static Set Commit(const std::filesystem::path& folder, const Files& files, Set before, DateTime now);
  /// Returns where they are; the folder itself when nothing can be written there.
  static std::filesystem::path PutAside(const std::filesystem::path& folder);
  void GoBack(const std::vector<std::string>& names, const Judge& isWhole);

  Set set_;
  std::future<Set> writing_;
  std::string failure_;
  std::string missing_;  // in what was collected last
  Files* collected_ = nullptr;
  std::optional<Loss> loss_;
  bool isKept_ = false;  // since the last save
};

}  // namespace engine
