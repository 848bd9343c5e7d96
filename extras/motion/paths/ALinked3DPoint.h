#pragma once
#include <cstdint>
#include <glm/vec3.hpp>

namespace ElbrinExtra::Points {

/// A point of a chain that knows its neighbours. Whoever holds the chain owns them all.
class ALinked3DPoint {
 public:
  virtual ~ALinked3DPoint() = default;

  virtual std::int32_t Index() const { return index_; }
  virtual void SetIndex(std::int32_t index) { index_ = index; }
  virtual glm::vec3 Pos() const { return pos_; }
  virtual void SetPos(glm::vec3 pos) { pos_ = pos; }
  virtual glm::vec3 Dir() const { return dir_; }  // where the chain leads from here
  virtual void SetDir(glm::vec3 dir) { dir_ = dir; }
  virtual glm::vec3 Up() const { return up_; }
  virtual void SetUp(glm::vec3 up) { up_ = up; }
  virtual float DeltaDist() const { return deltaDist_; }  // from the point before
  virtual void SetDeltaDist(float distance) { deltaDist_ = distance; }
  virtual float TotalDist() const { return totalDist_; }  // from the first one
  virtual void SetTotalDist(float distance) { totalDist_ = distance; }
  virtual ALinked3DPoint* APrev() const { return prev_; }
  virtual void SetAPrev(ALinked3DPoint* point) { prev_ = point; }
  virtual ALinked3DPoint* ANext() const { return next_; }
  virtual void SetANext(ALinked3DPoint* point) { next_ = point; }

 protected:
  ALinked3DPoint() = default;

 private:
  std::int32_t index_ = 0;
  glm::vec3 pos_{0}, dir_{0}, up_{0};
  float deltaDist_ = 0, totalDist_ = 0;
  ALinked3DPoint *prev_ = nullptr, *next_ = nullptr;
};

/// The same with neighbours of its own type. A neighbour of another type is none.
template <class T> class ALinked3DPointOf : public ALinked3DPoint {
 public:
  ALinked3DPoint* APrev() const override { return Prev(); }
  void SetAPrev(ALinked3DPoint* point) override { SetPrev(dynamic_cast<T*>(point)); }
  ALinked3DPoint* ANext() const override { return Next(); }
  void SetANext(ALinked3DPoint* point) override { SetNext(dynamic_cast<T*>(point)); }

  virtual T* Prev() const { return prev_; }
  virtual void SetPrev(T* point) { prev_ = point; }
  virtual T* Next() const { return next_; }
  virtual void SetNext(T* point) { next_ = point; }

 private:
  T *prev_ = nullptr, *next_ = nullptr;
};

class LinkedPoint : public ALinked3DPointOf<LinkedPoint> {};

}  // namespace ElbrinExtra::Points
