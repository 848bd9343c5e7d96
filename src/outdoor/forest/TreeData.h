#pragma once
#include <functional>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"
#include "services/persistence/IDataPersistent.h"

class TreeSpecies;

/// The state of one tree. It grows to a maturity of 1, is cut, and is planted anew.
class TreeData : public engine::Object, public Corvane::IDataPersistent {
  DESCRIBED(TreeData, engine::Object)

 public:
  TreeSpecies* Species() const { return species_.Get(); }
  void SetSpecies(TreeSpecies* species);
  float Maturity() const { return maturity_; }
  void SetMaturity(float maturity);  // from 0 to 1
  bool IsCut() const { return isCut_; }
  void SetIsCut(bool isCut);
  SecuredDouble HP() const { return hp_; }
  void SetHP(SecuredDouble hp);
  bool IsMatured() const { return !isCut_ && maturity_ >= 1; }

  void Cut();
  void Replant();
  /// Grown, as if nobody had ever touched it.
  void ResetTree();

  void InvokeChanged();
  /// Changes made by the action are told once, after it. Only the maturity speaks for itself.
  void GroupedChange(const std::function<void()>& action);
  engine::Event<TreeData*> OnChanged;
  engine::Event<TreeData*> OnMatureChanged;  // IsMatured is another
  engine::Event<TreeData*> OnCut, OnReplant;

  std::string Key() const override { return "TreeData"; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  void CheckMatured(bool before);
  SecuredDouble FullHP(double withoutSpecies) const;

  engine::Ref<TreeSpecies> species_;
  float maturity_ = 0;
  bool isCut_ = false, changeSilent_ = false;
  SecuredDouble hp_;
};
