#pragma once
#include <functional>
#include <string>
#include <vector>

/// Figures by which a game can be followed without a picture: `time=60 gold=125 felled=9`.
class Figures {
 public:
  static Figures& Current();
  void Add(std::string name, std::function<double()> read);
  std::string Line() const;

 private:
  struct Figure {
    std::string name;
    std::function<double()> read;
  };
  std::vector<Figure> figures_;
};
