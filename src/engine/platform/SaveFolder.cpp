/*
 * Saves groups of files so that a killed program leaves either the old group or the new one.
 * Write, or WriteLater on a thread, passes contents to Commit, which writes temporary files, keeps
 * the old set, swaps the list and then renames. Open finishes renames that were cut short, checks
 * the files, and turns to GoBack when some are damaged. `set_` tells which files and checksums
 * count now. Each Commit builds on the set before it, so saves run one after the other: Write
 * waits for the thread, and each WriteLater takes the result of the one before.
 */
#include "engine/platform/SaveFolder.h"

#include <algorithm>
#include <cstdio>
#include <sstream>

#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/platform/Disk.h"
#include "engine/platform/Files.h"
#include "engine/time/Clock.h"

namespace engine {
namespace fs = std::filesystem;
namespace {

constexpr const char* kList = "save.list";
constexpr std::string_view kNoFileHas("/\0", 2);  // in its name
constexpr std::size_t kDays = 8;                  // today, and seven more on which somebody played

fs::path Beside(fs::path file) { return file += "-tmp"; }
fs::path Backup(fs::path file) { return file += "-bak"; }  // of programs before this one

/// The folders in one that NewPlace has made, the newest first. Whatever else lies there is the player's.
std::vector<fs::path> Places(const fs::path& parent) {
  std::vector<fs::path> places;
  std::error_code error;
  for (fs::directory_iterator at(parent, error), end; !error && at != end; at.increment(error)) {
    const std::string name = at->path().filename();
    int length = 0;
    // %n stores the count only when all before it has matched: `00000012 2024-05-07 18.30` gives
    // 25, its whole size. A name with anything behind that is longer than the count and is left
    // alone.
    std::sscanf(name.c_str(), "%*8d %*4d-%*2d-%*2d %*2d.%*2d%n", &length);
    if (length > 0 && name.size() == static_cast<std::size_t>(length)) places.push_back(at->path());
  }
  std::sort(places.rbegin(), places.rend());
  return places;
}

/// Its name begins with a number and a day.
fs::path NewPlace(const fs::path& parent, DateTime time) {
  const auto places = Places(parent);
  const long number = places.empty() ? 1 : std::atol(places.front().filename().c_str()) + 1;
  char name[64];
  std::snprintf(name, sizeof name, "%08ld %04d-%02d-%02d %02d.%02d", number, time.Year(), time.Month(),
                time.Day(), time.Hour(), time.Minute());
  fs::create_directories(parent / name);
  return parent / name;
}
// In `00000012 2024-05-07 18.30` the day starts at 9, behind eight digits and a blank.
std::string DayOf(const fs::path& place) { return place.filename().string().substr(9, 10); }

void Copy(const fs::path& from, const fs::path& to) {
  if (const auto content = ReadIfThere(from)) WriteThrough(to, *content);
}
/// Nothing is ever written into a file that has its name, so that a second name keeps its content.
void Link(const fs::path& from, const fs::path& to) {
  std::error_code error;
  fs::create_hard_link(from, to, error);
  if (error) Copy(from, to);  // not all file systems can
}

DateTime ChangeOf(const fs::path& file) {
  std::error_code error;
  const auto time = fs::last_write_time(file, error);
  if (error) return {};
  // The file clock may count from another start than DateTime, so only the age is carried over: a
  // file changed 60 seconds ago gets UtcNow less 60 seconds.
  const auto age = std::chrono::duration<double>(fs::file_time_type::clock::now() - time);
  return Clock::Current().UtcNow() - TimeSpan::FromSeconds(age.count());
}

}  // namespace

SaveFolder& SaveFolder::Current() { return Static<SaveFolder>(); }

std::uint64_t Checksum(const std::string& content) {
  std::uint64_t sum = 0xcbf29ce484222325;
  // Where char is signed, a byte above 127 would be extended with its sign and change the upper
  // bits too. The cast gives the same sum on all platforms.
  for (const char byte : content) sum = (sum ^ static_cast<unsigned char>(byte)) * 0x100000001b3;
  return sum;
}

// ---- the list

std::string SaveFolder::ListOf(const Set& set) {
  std::string text = std::to_string(set.time.ticks) + "\n";
  for (const auto& [name, checksum] : set.checksums) text += std::to_string(checksum) + " " + name + "\n";
  return text;
}

/// One that this game would not have written is void, and so is one that names no files.
std::optional<SaveFolder::Set> SaveFolder::ReadList(const fs::path& folder) {
  const std::string text = ReadIfThere(folder / kList).value_or("");
  std::istringstream lines(text);
  Set set;
  set.time.kind = DateKind::Utc;
  lines >> set.time.ticks;
  std::string name;
  for (std::uint64_t checksum = 0; lines >> checksum && lines.get() && std::getline(lines, name);) {
    if (name.empty() || name.find_first_of(kNoFileHas) != std::string::npos) return {};
    set.checksums[name] = checksum;
  }
  // Writing the list again and comparing finds what the loop passes over: a line cut short, names
  // out of order or twice, and a missing file, whose empty text is not the `0` and line end that
  // ListOf gives.
  if (ListOf(set) != text) return {};
  return set;
}

// ---- writing

SaveFolder::Set SaveFolder::Commit(const fs::path& folder, const Files& files, Set set, DateTime now) {
  // `files` must not be empty, since its first name is used below. Several files go through
  // save.list. A lone one leaves the list on the disk as it was; Open then sees that the checksums
  // differ and takes the set from the files themselves.
  const bool isSet = files.size() > 1;  // one file is valid as soon as it has its name
  std::error_code ignored;
  try {
    for (const auto& [name, content] : files) {
      fs::create_directories((folder / name).parent_path());
      WriteThrough(Beside(folder / name), content);
    }
    // This comes while `set` and the files are still the old ones; the next loop puts the new
    // checksums in.
    if (isSet) KeepEarlier(folder, set, files);
    for (const auto& [name, content] : files) {
      if (isSet || set.checksums.contains(name)) set.checksums[name] = Checksum(content);
    }
    if (isSet) {
      set.time = now;
      WriteThrough(Beside(folder / kList), ListOf(set));
    }
  } catch (const std::exception&) {
    for (const auto& file : files) fs::remove(Beside(folder / file.first), ignored);
    throw;
  }
  if (isSet) {
    // From this rename on the new files count. It must be on the disk before any file gets its
    // name, or a crash could leave new files under the old list.
    fs::rename(Beside(folder / kList), folder / kList);
    FlushToDisk(folder);
  }
  for (const auto& file : files) fs::rename(Beside(folder / file.first), folder / file.first);
  FlushToDisk((folder / files.begin()->first).parent_path());
  for (const auto& file : files) fs::remove(Backup(folder / file.first), ignored);
  return set;
}

/// A failure costs the copy only, and not the new save.
void SaveFolder::KeepEarlier(const fs::path& folder, const Set& set, const Files& replaced) {
  if (set.checksums.empty()) return;
  fs::path place;
  std::error_code ignored;
  try {
    place = NewPlace(folder / "earlier", set.time);
    for (const auto& entry : set.checksums) {
      const fs::path file = folder / entry.first, copy = place / entry.first;
      if (replaced.contains(entry.first)) {
        Link(file, copy);
      } else {
        Copy(file, copy);  // damage to the one must not reach the other
      }
    }
    // The list comes last, since GoBack passes over a place without a valid one, and so over a
    // copy that was cut short.
    WriteThrough(place / kList, ListOf(set));
    FlushToDisk(place);
    FlushToDisk(place.parent_path());
  } catch (const std::exception& error) {
    LogError(std::string("The save before this one is not kept: ") + error.what());
    if (!place.empty()) fs::remove_all(place, ignored);
    return;
  }
  std::size_t days = 0;
  std::string day;
  for (const fs::path& one : Places(place.parent_path())) {
    // The newest come first, so the first one met of a day is its last save. With 13 and 12 of one
    // day and 11 of the day before, 12 goes and the others stay, until theirs is the ninth day.
    const bool isLastOfItsDay = DayOf(one) != day;
    day = DayOf(one);
    days += isLastOfItsDay;
    if (!isLastOfItsDay || days > kDays) fs::remove_all(one, ignored);
  }
}

void SaveFolder::Write(Files files) {
  if (files.empty()) return;
  if (collected_) {
    for (auto& [name, content] : files) (*collected_)[name] = std::move(content);
    return;
  }
  // A save on the thread may use the same temporary names, and its result is the `set_` that this
  // one builds on.
  Wait();
  isKept_ = false;
  const bool isSet = files.size() > 1;
  try {
    set_ = Commit(DataFolder(), files, set_, Clock::Current().UtcNow());
    // A lone file says nothing about the last whole save, so only a set changes the failure.
    if (isSet) failure_ = missing_;
  } catch (const std::exception& error) {
    if (isSet) failure_ = error.what();
    throw;
  }
}

void SaveFolder::WriteLater(Files files) {
  if (files.empty()) return;
  isKept_ = false;
  // `writing_` is moved into the lambda before the new future is assigned to it; assigning over a
  // running one would block until that has ended. Folder, time and `set_` are taken here, on the
  // calling thread.
  writing_ = std::async(
      std::launch::async, [folder = DataFolder(), files = std::move(files), set = set_,
                           now = Clock::Current().UtcNow(), before = std::move(writing_)]() mutable {
        if (before.valid())
          set = before.get();  // when it has failed, so does this one: it may not hold all of it
        return Commit(folder, files, set, now);
      });
}

bool SaveFolder::IsWriting() const {
  return writing_.valid() && writing_.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

void SaveFolder::Wait() {
  if (!writing_.valid()) return;
  try {
    set_ = writing_.get();
    failure_ = missing_;
  } catch (const std::exception& error) {
    failure_ = error.what();
    LogError("The game cannot be saved: " + failure_);
  }
}

const std::string& SaveFolder::Failure() {
  if (!IsWriting()) Wait();
  return failure_;
}

SaveFolder::Files SaveFolder::Collect(const std::function<void()>& save) {
  Files files;
  struct Scope {
    Files*& collected;
    Files* before;
    ~Scope() { collected = before; }
  } scope{collected_, std::exchange(collected_, &files)};
  missing_.clear();
  save();
  return files;
}

void SaveFolder::Miss(const std::string& what) {
  LogError("The game is not saved whole: " + what);
  // `missing_` outlasts the write: when that succeeds, it becomes the failure.
  failure_ = missing_ = what;
}

// ---- reading

std::optional<std::string> SaveFolder::Read(const std::string& name) {
  Wait();
  return ReadIfThere(DataFolder() / name);
}

/// The game was ended between the list and the last name. A list that does not fit its files is void: an
/// older program has written over some of them since.
void SaveFolder::FinishRenames(const fs::path& folder) {
  const auto set = ReadList(folder);
  // All files are checked before one is renamed. With `a` renamed and `b` not, `a` fits under its
  // own name and `b` beside it, so only `b` is renamed. One file that fits nowhere ends this with
  // nothing touched.
  std::vector<fs::path> fresh;
  for (const auto& [name, checksum] : set ? set->checksums : decltype(set->checksums)()) {
    const auto fits = [checksum = checksum](const fs::path& file) {
      const auto content = ReadIfThere(file);
      return content && Checksum(*content) == checksum;
    };
    if (fits(Beside(folder / name))) {
      fresh.push_back(folder / name);
    } else if (!fits(folder / name)) {
      return;
    }
  }
  for (const fs::path& file : fresh) fs::rename(Beside(file), file);
  FlushToDisk(folder);
}

void SaveFolder::Open(const std::vector<std::string>& names, const Judge& isWhole) {
  const fs::path& folder = DataFolder();
  FinishRenames(folder);
  const auto list = ReadList(folder);
  Set found;
  std::string damaged;
  for (const std::string& name : names) {
    const auto content = ReadIfThere(folder / name);
    if (content && isWhole(name, *content)) {
      found.checksums[name] = Checksum(*content);
      found.time = std::max(found.time, ChangeOf(folder / name));
      continue;
    }
    const auto backup = ReadIfThere(Backup(folder / name));
    if (backup && isWhole(name, *backup)) continue;  // whoever reads the file will find it
    // An absent file counts as lost only when the list names it, so an empty folder is a new game
    // and no damage.
    if (content || (list && list->checksums.contains(name))) damaged += (damaged.empty() ? "" : ", ") + name;
  }
  set_ = list && list->checksums == found.checksums ? *list : found;
  if (damaged.empty()) return;
  LogError("Missing or damaged: " + damaged);
  GoBack(names, isWhole);
}

void SaveFolder::GoBack(const std::vector<std::string>& names, const Judge& isWhole) {
  const fs::path& folder = DataFolder();
  Keep();
  for (const fs::path& place : Places(folder / "earlier")) {
    const auto set = ReadList(place);
    Files files;
    for (const auto& [name, checksum] : set ? set->checksums : decltype(set->checksums)()) {
      auto content = ReadIfThere(place / name);
      if (content && Checksum(*content) == checksum && isWhole(name, *content)) files[name] = *content;
    }
    // A void list leaves `files` empty, and that test must stand first: there is no set then that
    // could be asked for its size.
    if (files.empty() || files.size() < set->checksums.size()) continue;
    for (const std::string& name : names) {
      if (!files.contains(name)) fs::remove(folder / name);  // it belongs to another time
    }
    // Without a set of before, Commit copies nothing into earlier/, where the damaged files would
    // look like a save.
    set_ = Commit(folder, files, {}, set->time);
    loss_->backTo = set->time;
    LogError("The game goes on with " + place.string());
    return;
  }
  LogError("There is no earlier save that could take their place");
}

fs::path SaveFolder::PutAside(const fs::path& folder) {
  fs::path kept = folder;
  try {
    kept = NewPlace(folder / "kept", Clock::Current().UtcNow());
    for (const fs::path& file : ListFiles(folder)) {
      const std::string name = file.filename();
      if (name == "lock") continue;
      const bool isUnfinished = name.ends_with("-tmp");  // the next save writes into it
      (isUnfinished ? Copy : Link)(file, kept / name);
    }
    FlushToDisk(kept);
    FlushToDisk(kept.parent_path());
  } catch (const std::system_error& error) {
    const bool isReadOnly =
        error.code() == std::errc::read_only_file_system || error.code() == std::errc::permission_denied;
    // Any other failure, such as a full disk, must stop the caller before it writes over files
    // that were not kept.
    if (!isReadOnly) throw;  // otherwise nobody can write over them either
  }
  return kept;
}

void SaveFolder::Keep() {
  if (isKept_) return;
  loss_ = Loss{PutAside(DataFolder()), {}};
  isKept_ = true;
  LogError("All files are kept as they were in " + loss_->kept.string());
}

void SaveFolder::KeepReplaced() {
  Wait();
  LogInfo("The game that was here is kept in " + PutAside(DataFolder()).string());
}

}  // namespace engine
