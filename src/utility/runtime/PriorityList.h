#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/text/Format.h"

/// A list that stays in ascending order. Among equals a new item comes first, except that one as great as the
/// last item (and greater than the first) goes behind it.
template <class T> class PriorityList {
 public:
  void Add(T item) {
    auto place = std::lower_bound(data_.begin(), data_.end(), item);
    if (place != data_.begin() && !(item < data_.back())) place = data_.end();
    data_.insert(place, std::move(item));
  }
  const T& operator[](int index) const { return data_.at(static_cast<std::size_t>(index)); }
  int Count() const { return static_cast<int>(data_.size()); }
  bool Contains(const T& item) const { return std::find(data_.begin(), data_.end(), item) != data_.end(); }
  template <class P> bool Exists(P predicate) const {
    return std::any_of(data_.begin(), data_.end(), predicate);
  }
  /// The first that fits, or an empty T.
  template <class P> T Find(P predicate) const {
    const auto found = std::find_if(data_.begin(), data_.end(), predicate);
    return found == data_.end() ? T() : *found;
  }
  template <class P> T FindLast(P predicate) const {
    const auto found = std::find_if(data_.rbegin(), data_.rend(), predicate);
    return found == data_.rend() ? T() : *found;
  }

  void RemoveAt(int index) {
    (void)(*this)[index];
    data_.erase(data_.begin() + index);
  }
  bool Remove(const T& item) {
    const auto found = std::find(data_.begin(), data_.end(), item);
    if (found == data_.end()) return false;
    data_.erase(found);
    return true;
  }
  template <class P> int RemoveAll(P predicate) { return static_cast<int>(std::erase_if(data_, predicate)); }
  void Clear() { data_.clear(); }
  PriorityList Copy() const { return *this; }

  auto begin() const { return data_.begin(); }
  auto end() const { return data_.end(); }
  std::string ToString() const {
    std::string text;
    for (const T& item : data_) text += engine::Format("{0} ", item);
    return text;
  }
  bool CheckConsistent() const { return std::is_sorted(data_.begin(), data_.end()); }

 private:
  std::vector<T> data_;
};
