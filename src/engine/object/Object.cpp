/*
 * Hands out the slots and generations by which references tell whether their object still lives,
 * and frees buried objects late. Birth takes a slot, Death raises its generation so that older
 * copies of the Life stop matching, and Release, called from the destructor, lets the slot serve
 * again. Bury does the Death at once and leaves the delete to FreeTheDead; the destructor's own
 * Death then meets a different generation and changes nothing.
 */
#include "engine/object/Object.h"

#include <cxxabi.h>

#include <cstdlib>
#include <cstring>
#include <stdexcept>
#include <vector>

namespace engine {
namespace detail {
namespace {

constinit std::uint32_t nullSlot[1] = {1};  // no object has it, and an empty Life is of generation 0
constinit std::uint32_t used = 1, capacity = 0;
// freeSlots has room for `capacity` entries and a slot is in it at most once, so Release pushes
// without looking.
constinit std::uint32_t *freeSlots = nullptr, freeCount = 0;

}  // namespace

constinit std::uint32_t* generations = nullSlot;

void ThrowNull(const std::type_info& type) {
  throw std::runtime_error("null reference to " + TypeName(type));
}

Life Birth() {
  if (freeCount) {
    const std::uint32_t slot = freeSlots[--freeCount];
    return {slot, generations[slot]};
  }
  if (used >= capacity) {
    const std::uint32_t next = capacity ? capacity * 2 : 1024;
    auto* larger = static_cast<std::uint32_t*>(std::calloc(next, sizeof(std::uint32_t)));
    auto* room = static_cast<std::uint32_t*>(std::realloc(freeSlots, next * sizeof(std::uint32_t)));
    if (!larger || !room) throw std::bad_alloc();
    std::memcpy(larger, generations, used * sizeof(std::uint32_t));
    // With capacity 0 the old array is nullSlot, which is not from the heap.
    if (capacity) std::free(generations);
    generations = larger;
    freeSlots = room;
    capacity = next;
  }
  generations[used] = 1;
  return {used++, 1};
}

void Death(Life life) {
  if (generations[life.slot] == life.generation) ++generations[life.slot];
}

void Release(std::uint32_t slot) { freeSlots[freeCount++] = slot; }

}  // namespace detail

namespace {

std::vector<Object*>& Dead() {
  static auto& dead = *new std::vector<Object*>;
  return dead;
}

}  // namespace

Object::~Object() {
  detail::Death(life_);
  detail::Release(life_.slot);
}

std::string Object::ToString() const { return "(" + TypeName(typeid(*this)) + ")"; }

std::string TypeName(const std::type_info& type) {
  char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
  std::string name = text ? text : type.name();
  std::free(text);
  for (std::size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
  return name;
}

void Bury(Object* object) {
  object->OnEnd();
  detail::Death(object->life_);
  Dead().push_back(object);
}

void FreeTheDead() {
  auto& dead = Dead();
  std::vector<Object*> now;
  while (!dead.empty()) {  // a destructor may let go of further objects
    // Destructors that bury more push into `dead`, so the vector being walked stays as it is.
    now.swap(dead);
    for (Object* object : now) delete object;
    now.clear();
  }
}

}  // namespace engine
