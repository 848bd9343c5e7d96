#include "services/persistence/ISerializer.h"

#include <istream>

namespace Corvane {

std::string ISerializer::ReadAll(std::istream& stream) {
  std::string all;
  std::size_t read = 0;
  do {
    all.resize(read + 65536 + read);
    stream.read(all.data() + read, static_cast<std::streamsize>(all.size() - read));
    read += static_cast<std::size_t>(stream.gcount());
  } while (stream);
  if (stream.bad()) throw std::runtime_error("The file cannot be read");
  all.resize(read);
  return all;
}

}  // namespace Corvane
