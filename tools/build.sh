# Sourced by the commands at the root: installs what is missing, configures and builds.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

# install_packages LIST   Only ./test and ./bench need what test-packages.txt names.
install_packages() {
  local missing
  missing=$(while read -r package; do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || echo "$package"
  done <"$root/tools/$1")
  [ -n "$missing" ] || return 0
  echo "Installing:" $missing
  local sudo=
  [ "$(id -u)" = 0 ] || sudo=sudo
  $sudo apt-get -qq update
  # It would warn that it asks nothing before it unpacks; a bare system has no apt-utils for that.
  $sudo env DEBIAN_FRONTEND=noninteractive DEBCONF_NOWARNINGS=yes \
    apt-get -qq install -y --no-install-recommends $missing >/dev/null
}

# One line that stays, in place of one for each file; and whatever else the build says.
show_progress() {
  local line step=
  while IFS= read -r line; do
    case $line in
      "ninja: no work to do.") ;;
      "@"*)
        step=${line#@}
        if [ -t 2 ]; then printf 'Building Timbrex, %s\r' "${step%%@*}"; fi
        ;;
      *)
        printf '%s\n' "$line"
        ;;
    esac
  done >&2
  step=${step%%@*}
  local all=${step##* }
  if [ "$step" = "$all of $all" ] && [ "$all" -gt 9 ]; then printf 'Built Timbrex, %s\n' "$step" >&2; fi
}

# build FOLDER "CMAKE OPTIONS" TARGET...   JOBS limits the number of compilers at once.
build() {
  local folder=$1 options=$2
  shift 2
  install_packages packages.txt
  (
    flock 9  # who plays while the tests are built waits for them
    cmake -S "$root" -B "$folder" -G Ninja $options >"$folder.log" 2>&1 || { cat "$folder.log"; exit 1; }
    NINJA_STATUS='@%f of %t@' cmake --build "$folder" ${JOBS:+-j "$JOBS"} --target "$@" | show_progress
  ) 9>"$folder.lock"
}
