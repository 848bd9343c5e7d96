#pragma once
#include <any>
#include <compare>
#include <optional>
#include <string>
#include <utility>

namespace ElbrinExtra {

/// Something that is sorted by the text on its tag.
class TaggedObject {
 public:
  std::optional<std::string> tag;

  virtual ~TaggedObject() = default;
  /// Below 0, 0 or above 0. Who has no tag, or is nobody, counts as equal. Throws when its own tag is
  /// missing.
  virtual int CompareTo(const TaggedObject* obj) const;

 protected:
  TaggedObject() = default;
};

template <class T> class TaggedObjectOf : public TaggedObject {
 public:
  T obj{};
};

/// A value of any type that has an order.
class Comparable {
 public:
  Comparable() = default;
  template <std::three_way_comparable T>
  Comparable(T value)  // NOLINT: made in passing
      : value_(std::move(value)), compare_([](const std::any& a, const std::any& b) {
          const auto order = std::any_cast<const T&>(a) <=> std::any_cast<const T&>(b);
          return order < 0 ? -1 : order > 0 ? 1 : 0;
        }) {}

  bool HasValue() const { return value_.has_value(); }
  template <class T> const T* As() const { return std::any_cast<T>(&value_); }
  /// Throws when the types differ or this has no value.
  int CompareTo(const Comparable& other) const;

 private:
  std::any value_;
  int (*compare_)(const std::any&, const std::any&) = nullptr;
};

/// Something that is sorted by a tag of any type, mostly an enumeration.
class EnumTaggedObject {
 public:
  virtual ~EnumTaggedObject() = default;
  /// By the rules of TaggedObject.
  virtual int CompareTo(const EnumTaggedObject* obj) const;
  virtual Comparable tagValue() const { return tagValue_; }
  virtual void SetTagValue(const Comparable& value) { tagValue_ = value; }

 protected:
  EnumTaggedObject() = default;

 private:
  Comparable tagValue_;
};

template <class K, class V> class EnumTaggedObjectOf : public EnumTaggedObject {
 public:
  K tag{};
  V obj{};

  Comparable tagValue() const override { return tag; }
  /// A value of another type is ignored.
  void SetTagValue(const Comparable& value) override {
    if (const K* own = value.As<K>()) tag = *own;
  }
};

}  // namespace ElbrinExtra
