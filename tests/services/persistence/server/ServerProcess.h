#pragma once
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <string>

/// The game's server as a program of its own, on this machine.
class ServerProcess {
 public:
  /// `clock` is what it takes for the present, such as "2026-03-01T18:30".
  explicit ServerProcess(std::string clock) {
    int ends[2];
    if (pipe(ends)) return;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    std::string program = SERVER_PROGRAM;
    char port[] = "--port", any[] = "0", time[] = "--clock";
    char* const arguments[] = {program.data(), port, any, time, clock.data(), nullptr};
    posix_spawn(&process_, program.c_str(), &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    FILE* output = fdopen(ends[0], "r");
    char line[100] = {};
    if (fgets(line, sizeof line, output)) address_ = std::string(line, std::string(line).find('\n'));
    fclose(output);
  }
  ~ServerProcess() {
    if (process_ <= 0) return;
    kill(process_, SIGTERM);
    waitpid(process_, nullptr, 0);
  }
  ServerProcess(const ServerProcess&) = delete;

  /// Where it answers; empty when it did not start.
  const std::string& Address() const { return address_; }

 private:
  pid_t process_ = 0;
  std::string address_;
};
