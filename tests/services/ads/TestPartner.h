#pragma once
#include <map>
#include <thread>

#include "services/ads/IPartner.h"

/// Notes what the game asks for, and says what it is told to say, on a thread of its own.
class TestPartner : public IPartner {
 public:
  static TestPartner& Use() {
    auto partner = std::make_unique<TestPartner>();
    TestPartner& used = *partner;
    IPartner::Use(std::move(partner));
    return used;
  }

  std::vector<std::string> calls;                             // "showVideo offline_x2"
  std::map<std::string, engine::Value, std::less<>> answers;  // by method
  std::vector<std::string> Take() { return std::exchange(calls, {}); }

  void Say(std::int32_t flag, std::int32_t code, const std::string& message = {}) const {
    std::thread([&] { listener_(flag, code, message); }).join();
  }

  engine::Value Call(std::string_view method, const Arguments& arguments) override {
    std::string line(method);
    for (const engine::Value& argument : arguments) line += " " + argument.ToString();
    calls.push_back(line);
    const auto found = answers.find(method);
    return found == answers.end() ? engine::Value() : found->second;
  }
  void SetListener(Listener listener) override { listener_ = std::move(listener); }

 private:
  Listener listener_;
};
