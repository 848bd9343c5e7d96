#pragma once
#include "motion/paths/ALinked3DPoint.h"

namespace ElbrinExtra::Points {

/// A place between two neighbouring points of a chain.
class AInterpolation {
 public:
  virtual ~AInterpolation() = default;

  virtual ALinked3DPoint* AA() const { return a_; }  // at the place, or before it
  virtual void SetAA(ALinked3DPoint* point) { a_ = point; }
  virtual ALinked3DPoint* AB() const { return b_; }
  virtual void SetAB(ALinked3DPoint* point) { b_ = point; }
  virtual float Ratio() const { return ratio_; }  // 0 at the first, 1 at the second
  virtual void SetRatio(float ratio) { ratio_ = ratio; }

  // Between those of the two points.
  virtual glm::vec3 Position() const;
  virtual glm::vec3 Direction() const;  // shorter than 1 where the chain turns
  virtual glm::vec3 Up() const;
  virtual float TotalDist() const;

  /// On a smooth line through the points around the place, where there are such.
  virtual glm::vec3 SmoothPosition() const { return CalculateSmoothPosition(); }
  virtual glm::vec3 CalculateSmoothPosition() const;

 protected:
  AInterpolation() = default;

 private:
  ALinked3DPoint *a_ = nullptr, *b_ = nullptr;
  float ratio_ = 0;
};

/// The same between points of one type. A point of another type is none.
template <class T> class AInterpolationOf : public AInterpolation {
 public:
  ALinked3DPoint* AA() const override { return A(); }
  void SetAA(ALinked3DPoint* point) override { SetA(dynamic_cast<T*>(point)); }
  ALinked3DPoint* AB() const override { return B(); }
  void SetAB(ALinked3DPoint* point) override { SetB(dynamic_cast<T*>(point)); }

  virtual T* A() const { return a_; }
  virtual void SetA(T* point) { a_ = point; }
  virtual T* B() const { return b_; }
  virtual void SetB(T* point) { b_ = point; }

 private:
  T *a_ = nullptr, *b_ = nullptr;
};

class Interpolation : public AInterpolationOf<LinkedPoint> {};

}  // namespace ElbrinExtra::Points
