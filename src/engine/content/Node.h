#pragma once
#include <cstdint>
#include <memory>
#include <memory_resource>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A value in a text file. Its children follow it in the document; those of a map are keys and values in
/// turn.
struct Node {
  enum Kind : std::uint8_t { Null, Text, List, Map };
  Kind kind = Null;
  bool isQuoted = false;
  bool isTakenOver = false;  // from another file
  bool isPath = false;       // a key that leads further than to a member: `price.b`
  std::uint32_t line = 0;
  std::uint32_t span = 1;  // itself and all below
  std::string_view tag, text;

  struct Iterator {
    const Node* node;
    const Node& operator*() const { return *node; }
    Iterator& operator++() { return node += node->span, *this; }
    bool operator==(const Iterator&) const = default;
  };
  struct Entry {
    const Node &key, &value;
  };
  struct EntryIterator {
    const Node* key;
    Entry operator*() const { return {*key, key[key->span]}; }
    EntryIterator& operator++() {
      key += key->span;
      key += key->span;
      return *this;
    }
    bool operator==(const EntryIterator&) const = default;
  };
  template <class I> struct Range {
    I first, last;
    I begin() const { return first; }
    I end() const { return last; }
  };

  Range<Iterator> Items() const { return {{this + 1}, {this + (kind == List ? span : 1)}}; }
  Range<EntryIterator> Entries() const { return {{this + 1}, {this + (kind == Map ? span : 1)}}; }
  std::size_t Count() const;  // of a list
  /// The value of a key; null without it.
  const Node* Find(std::string_view key) const;
};

struct SyntaxError {
  int line;
  std::string text;
};

/// One text file as a tree.
class Document {
 public:
  /// `room` serves one file after the other: memory that was used before is fast.
  Document(std::string_view yaml, std::vector<Node>& room);
  Document(Document&&) = default;

  const Node& Root() const { return nodes_.front(); }
  /// The node that the file marks with `&name`.
  const Node* Marked(std::string_view name) const;
  /// Adds what another file says beyond this one. Keys of this one such as `upgrade.price.b` change single
  /// members; what refers to the other file from within now refers to this one.
  void TakeAfter(std::string_view identity, const Document& from, std::string_view fromIdentity);
  /// The first one ends the reading; a key that is given twice does not.
  const std::vector<SyntaxError>& Errors() const { return errors_; }

 private:
  class Builder;
  class Heir;
  using Mark = std::pair<std::string_view, std::uint32_t>;
  std::vector<Node> nodes_;
  std::vector<Mark> marks_;
  std::vector<SyntaxError> errors_;
  std::unique_ptr<std::pmr::monotonic_buffer_resource> texts_;
};

}  // namespace engine
