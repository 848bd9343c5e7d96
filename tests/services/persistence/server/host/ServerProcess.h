#pragma once
#include <signal.h>
#include <spawn.h>
#include <stdlib.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <string>
#include <vector>

#include "Places.h"

/// The game's server as a program of its own, on this machine.
class ServerProcess {
 public:
  /// `clock` is what it takes for the present, such as "2026-03-01T18:30". Without a folder it has one of its
  /// own, which ends with it.
  explicit ServerProcess(const std::string& clock, const std::filesystem::path& folder = {},
                         const std::vector<std::string>& more = {}) {
    int ends[2];
    if (pipe(ends)) return;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    if (folder.empty()) {
      std::string name = std::filesystem::temp_directory_path() / "timbrex-server-XXXXXX";
      own_ = mkdtemp(name.data());
    }
    std::vector<std::string> words{
        kServerProgram, "--port", "0", "--clock", clock, "--data", folder.empty() ? own_ : folder};
    words.insert(words.end(), more.begin(), more.end());
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn(&process_, kServerProgram, &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    FILE* output = fdopen(ends[0], "r");
    char line[100] = {};
    if (fgets(line, sizeof line, output)) address_ = std::string(line, std::string(line).find('\n'));
    fclose(output);
  }
  ~ServerProcess() {
    End(SIGTERM);
    std::error_code ignored;
    if (!own_.empty()) std::filesystem::remove_all(own_, ignored);
  }
  ServerProcess(const ServerProcess&) = delete;

  void End(int signal) {
    if (process_ <= 0) return;
    kill(process_, signal);
    waitpid(std::exchange(process_, 0), nullptr, 0);
  }

  /// Where it answers; empty when it did not start.
  const std::string& Address() const { return address_; }
  int Port() const { return std::stoi(address_.substr(address_.rfind(':') + 1)); }
  pid_t Process() const { return process_; }

 private:
  pid_t process_ = 0;
  std::string address_;
  std::filesystem::path own_;
};
