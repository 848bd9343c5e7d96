// uses: engine/object
#include <boost/signals2/signal.hpp>
#include <memory>
#include <vector>

#include "benchmarks/Compare.h"
#include "engine/object/Event.h"

namespace {

struct Listener : engine::Object {
  int sum = 0;
  void Hear(int x) { sum += x; }
};

void CompareRaising(const char* name, std::size_t count) {
  std::vector<Listener> listeners(count);
  // It lies where those of objects do: the stack begins elsewhere each time, and that shows.
  const auto home = std::make_unique<engine::Event<int>>();
  engine::Event<int>& event = *home;
  boost::signals2::signal<void(int)> signal;
  for (Listener& listener : listeners) {
    event.Add<&Listener::Hear>(&listener);
    signal.connect([&listener](int x) { listener.Hear(x); });
  }
  Compare(
      name, 10, [&] { event(1); }, [&] { signal(1); });
  Keep(listeners[0].sum);
}

}  // namespace

int main() {
  CompareRaising("raising an event with 1 listener", 1);
  CompareRaising("raising an event with 8 listeners", 8);
}
