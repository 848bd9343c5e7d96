#include "services/ads/PurchaseBook.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/object/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/SaveFolder.h"
#include "engine/text/Format.h"
#include "services/persistence/server/host/ReadJson.h"

PurchaseBook::PurchaseBook() {
  const auto text = engine::ReadFile(engine::DataFolder() / kFileName);
  if (!text) return;
  try {
    const auto book = Corvane::Server::ReadJson(*text);
    begun_ = book.value("begun", 0.0);
    for (const auto& order : book.at("orders")) {
      orders_.push_back({order.at("id").get<std::string>(), order.at("item").get<std::string>(),
                         order.at("time").get<double>(), order.at("open").get<bool>()});
    }
  } catch (const std::exception& error) {
    engine::LogError(std::string("Some purchases cannot be read: ") + error.what());
    engine::SaveFolder::Current().Keep();
  }
}

bool PurchaseBook::Write() const {
  auto orders = nlohmann::json::array();
  for (const Order& order : orders_) {
    orders.push_back({{"id", order.id}, {"item", order.item}, {"time", order.time}, {"open", order.isOpen}});
  }
  return engine::WriteFile(engine::DataFolder() / kFileName,
                           nlohmann::json{{"begun", begun_}, {"orders", std::move(orders)}}.dump(1) + "\n");
}

void PurchaseBook::Begin(double time) {
  begun_ = time;
  Write();
}

const PurchaseBook::Order* PurchaseBook::FindLast(std::string_view item) const {
  const auto found = std::find_if(orders_.rbegin(), orders_.rend(),
                                  [item](const Order& order) { return order.item == item; });
  return found == orders_.rend() ? nullptr : &*found;
}

const PurchaseBook::Order* PurchaseBook::Add(const std::string& item, double time) {
  // The time keeps apart the orders of a lost book and of the one that took its place.
  orders_.push_back({engine::Format("{0}-{1}", engine::ToLong(time * 1000), orders_.size() + 1), item, time});
  if (Write()) return &orders_.back();
  orders_.pop_back();
  return nullptr;
}

void PurchaseBook::Finish(std::string_view id) {
  for (Order& order : orders_) {
    if (order.id != id || !order.isOpen) continue;
    order.isOpen = false;
    Write();
  }
}
