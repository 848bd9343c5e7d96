#pragma once

namespace engine {
struct Quality;
}

/// Finds the picture that this machine can draw in time. What is seen least is given up first: fine shadows
/// of what moves, then smooth edges, the resolution of the world, and the number of pictures. It comes back
/// once there is room.
class PictureFit {
 public:
  /// To be told of each picture, in seconds of a clock.
  void Note(double began, double ended);
  void Apply(engine::Quality& quality) const;
  /// Frames of the game from one picture to the next.
  int Interval() const;

 private:
  void Change(int by);

  int given_ = 0;             // how many steps it has gone down
  int slow_ = 0, quick_ = 0;  // pictures, one after the other
  double slowSince_ = 0, quickSince_ = 0, returned_ = -1e9;
  double patience_ = 5;  // seconds with room before a step up; it grows with each one that was too much
};
