#pragma once
#include "utility/runtime/SingletonMono.h"

/// A part of the interface that comes and goes as a whole.
class IMainUI {
 public:
  virtual ~IMainUI() = default;
  virtual bool IsShown() const = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void OnNewGame() = 0;
  virtual void OnGameStop() = 0;
};

/// The base of one that exists once: `class Map : public AMainUI<Map>`.
template <class T> class AMainUI : public ElbrinExtra::SingletonMono<T>, public IMainUI {
 public:
  bool IsShown() const override { return this->Owner().IsActive(); }
  void Show() override {
    OnShowing();
    this->Owner().SetActive(true);
    OnShown();
  }
  void Hide() override {
    OnHiding();
    this->Owner().SetActive(false);
    OnHidden();
  }
  void OnNewGame() override {}
  void OnGameStop() override {}

 protected:
  virtual void OnShowing() {}
  virtual void OnShown() {}
  virtual void OnHiding() {}
  virtual void OnHidden() {}
};
