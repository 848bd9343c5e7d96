#pragma once
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <functional>
#include <stdexcept>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/platform/SaveFolder.h"

/// The same game, played on in another way: a copy of this process does it meanwhile, and hands back what
/// came of it.
template <class T> class Branch {
  static_assert(std::is_trivially_copyable_v<T>);

 public:
  explicit Branch(const std::function<std::vector<T>()>& play) {
    int ends[2];
    std::fflush(stdout);
    engine::SaveFolder::Current().Wait();
    if (pipe(ends) != 0 || (process_ = fork()) < 0) throw std::runtime_error("no process for a branch");
    if (process_ == 0) {
      close(ends[0]);
      _exit(Run(play, ends[1]) ? 0 : 1);
    }
    close(ends[1]);
    end_ = ends[0];
  }
  Branch(Branch&& other) noexcept : process_(other.process_), end_(std::exchange(other.end_, -1)) {}
  ~Branch() {
    if (end_ < 0) return;
    close(end_);
    kill(process_, SIGKILL);  // nobody wants to know any more
    waitpid(process_, nullptr, 0);
  }

  /// Waits until it is over. Ask once.
  std::vector<T> Result() {
    std::vector<char> bytes;
    char part[1 << 16];
    for (ssize_t count; (count = read(end_, part, sizeof part)) > 0;) {
      bytes.insert(bytes.end(), part, part + count);
    }
    close(std::exchange(end_, -1));
    int status = 0;
    waitpid(process_, &status, 0);
    if (status != 0) throw std::runtime_error("a branch has failed");
    std::vector<T> result(bytes.size() / sizeof(T));
    std::memcpy(result.data(), bytes.data(), bytes.size());
    return result;
  }

 private:
  /// Nothing gets out of the copy: it would go on with the tests.
  static bool Run(const std::function<std::vector<T>()>& play, int end) {
    try {
      return Send(play(), end);
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s\n", error.what());
      return false;
    }
  }
  static bool Send(const std::vector<T>& result, int end) {
    const char* data = reinterpret_cast<const char*>(result.data());
    for (std::size_t left = result.size() * sizeof(T); left > 0;) {
      const ssize_t count = write(end, data, left);
      if (count <= 0) return false;
      data += count;
      left -= static_cast<std::size_t>(count);
    }
    return true;
  }

  pid_t process_ = -1;
  int end_ = -1;
};
