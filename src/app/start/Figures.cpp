#include "app/start/Figures.h"

#include "engine/object/Static.h"
#include "engine/text/Format.h"

Figures& Figures::Current() { return engine::Static<Figures>(); }

void Figures::Add(std::string name, std::function<double()> read) {
  figures_.push_back({std::move(name), std::move(read)});
}

std::string Figures::Line() const {
  std::string line;
  for (const Figure& figure : figures_) {
    line += (line.empty() ? "" : " ") + figure.name + "=" + engine::ToText(figure.read(), "0.##");
  }
  return line;
}
