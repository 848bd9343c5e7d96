#pragma once
#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <stdlib.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

/// A PostgreSQL in a temporary folder, which ends with the test program. Nothing but a socket in that folder
/// leads there. It refuses to be root, and so is nobody then.
class PostgresProcess {
 public:
  PostgresProcess() {
    namespace fs = std::filesystem;
    std::string name = fs::temp_directory_path() / "timbrex-postgres-XXXXXX";
    folder_ = mkdtemp(name.data());
    if (geteuid() == 0 && chown(folder_.c_str(), kNobody, kNobody)) throw std::runtime_error("no folder");
    for (const auto& version : fs::directory_iterator("/usr/lib/postgresql"))
      programs_ = version.path() / "bin";
    const std::string data = folder_ / "data";
    Run({"initdb", "--pgdata", data, "--username", "timbrex", "--auth", "trust", "--no-sync"});
    process_ = Start({"postgres", "-D", data, "-k", folder_, "-c", "listen_addresses=", "-c",
                      "dynamic_shared_memory_type=mmap", "-c", "fsync=off"});
    while (!HasWorked(Start({"pg_isready", "--host", folder_, "--username", "timbrex"}))) {
      if (waitpid(process_, nullptr, WNOHANG)) throw std::runtime_error("PostgreSQL does not start");
      usleep(20'000);
    }
  }
  ~PostgresProcess() {
    kill(process_, SIGQUIT);
    waitpid(process_, nullptr, 0);
    std::error_code ignored;
    std::filesystem::remove_all(folder_, ignored);
  }
  PostgresProcess(const PostgresProcess&) = delete;

  /// A database that nobody has used yet.
  std::string NewDatabase() {
    const std::string name = "test" + std::to_string(++databases_);
    Run({"createdb", "--host", folder_, "--username", "timbrex", name});
    return "postgresql:///" + name + "?user=timbrex&host=" + folder_.string();
  }

  static PostgresProcess& Shared() {
    static PostgresProcess process;
    return process;
  }

 private:
  static constexpr uid_t kNobody = 65534;

  pid_t Start(std::vector<std::string> words) const {
    words[0] = programs_ / words[0];
    std::vector<std::string> all{"setpriv", "--pdeathsig", "KILL"};
    if (geteuid() == 0) {
      const std::string nobody = std::to_string(kNobody);
      all.insert(all.end(), {"--reuid", nobody, "--regid", nobody, "--clear-groups"});
    }
    all.insert(all.end(), words.begin(), words.end());
    std::vector<char*> arguments;
    for (std::string& word : all) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    const std::string log = folder_ / "log";
    posix_spawn_file_actions_addopen(&actions, STDOUT_FILENO, log.c_str(), O_WRONLY | O_CREAT | O_APPEND,
                                     0666);
    posix_spawn_file_actions_adddup2(&actions, STDOUT_FILENO, STDERR_FILENO);
    pid_t process = 0;
    posix_spawnp(&process, arguments[0], &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    return process;
  }
  static bool HasWorked(pid_t process) {
    int status = 0;
    return waitpid(process, &status, 0) == process && status == 0;
  }
  void Run(const std::vector<std::string>& words) const {
    if (!HasWorked(Start(words))) throw std::runtime_error(words[0] + " fails");
  }

  std::filesystem::path folder_, programs_;
  pid_t process_ = 0;
  int databases_ = 0;
};
