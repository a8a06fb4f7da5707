# Shared by ./run, ./test and ./bench: installs what is missing, then builds.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

PACKAGES="g++ cmake ninja-build lld pkg-config ccache python3 zlib1g-dev libsqlite3-dev
  libssl-dev libcurl4-openssl-dev libsodium-dev libpugixml-dev libutfcpp-dev libopencc-dev
  libsdl2-dev libsdl2-ttf-dev libsdl2-image-dev libsdl2-mixer-dev libcpp-httplib-dev
  libgtest-dev libbenchmark-dev fonts-noto-cjk fonts-noto-color-emoji
  fonts-lxgw-wenkai"

install_missing() {
  if ! command -v dpkg-query >/dev/null; then
    command -v cmake >/dev/null && command -v ninja >/dev/null && return
    echo "This system has no apt. Please install the equivalents of: "$PACKAGES >&2
    exit 1
  fi
  local missing=()
  for package in $PACKAGES; do
    dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'install ok installed' ||
      missing+=("$package")
  done
  [ ${#missing[@]} -eq 0 ] && return
  echo "Installing: ${missing[*]}"  # before the password is asked for
  local as_root=()
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null && sudo true ||
      { echo "Please install as root: apt-get install ${missing[*]}" >&2; exit 1; }
    as_root=(sudo)
  fi
  "${as_root[@]}" apt-get update -qq || true  # one foreign source out of order is no hindrance
  # The system may be updating itself.
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=300 \
    install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# Shows how far ninja is: in place on a terminal, else a line for each tenth.
show_progress() {
  local line percent last=-1
  while IFS= read -r line; do
    [[ $line =~ ^\[([0-9]+)/([0-9]+)\]\ [^R] ]] || continue  # "Re-checking" is no work
    percent=$((100 * BASH_REMATCH[1] / BASH_REMATCH[2]))
    if [ -t 2 ]; then
      printf '\rBuilding: %d %%' "$percent" >&2
    elif [ $((percent / 10)) != "$last" ]; then
      last=$((percent / 10))
      echo "Building: $percent %" >&2
    fi
  done
  [ -t 2 ] && printf '\r\033[K' >&2 || true
}

# Whether the first source of a group that has an error has it without its group, too.
fails_alone() {
  local source command
  source=$(grep -oE -m 1 'groups/\w+/\.\.\S*\.cpp' "$log" | head -n 1)
  [ -n "$source" ] || return 1
  command=$(grep -m 1 -A 1 '^FAILED: .*groups/' "$log" | tail -n 1)
  ! (cd "build/$preset" && eval "${command% -o *} -fsyntax-only $source") >/dev/null 2>&1
}

# Takes the groups apart that did not compile: two of their sources may use one name. Fails when that
# is not why.
split_failed_groups() {
  local groups
  groups=$(sed -nE 's/^FAILED: .*(groups\/\w+\/\w+\.cpp)\.o.*/\1/p' "$log")
  [ -n "$groups" ] || return 1
  fails_alone && return 1
  (cd "build/$preset" && touch -d @0 $groups)
  cmake --preset "$preset" >/dev/null
}

# Two more than there are cores, if they fit into the free memory.
compilations() {
  local most=$(($(nproc) + 2)) fit
  fit=$(awk '/^MemAvailable:/ { print int($2 / 900000) }' /proc/meminfo)  # kB; hardly one takes more
  echo $((fit < 1 ? 1 : fit < most ? fit : most))
}

# With sudo, root would own what is built, and the player's accounts. Who has begun so finds them
# only in the same way, also in another clone.
refuse_sudo() {
  [ "$(id -u)" = 0 ] && [ "$(stat -c %U .)" = "${SUDO_USER:-}" ] && [ ! -O build ] &&
    [ ! -O "${XDG_DATA_HOME:-${HOME:-}/.local/share}/three-kingdoms/players" ] || return 0
  echo "Please start it without sudo: it asks for rights when it needs them." >&2
  exit 1
}

# build PRESET TARGET...
build() {
  local preset=$1 log jobs cache
  shift
  refuse_sudo
  install_missing
  # ccache fails where it may not write: without a home folder, or where root has used the user's.
  cache=$(ccache -k cache_dir 2>/dev/null || true)
  mkdir -p "$cache/tmp" 2>/dev/null &&
    [ -z "$(find "$cache" -maxdepth 2 -type d ! -writable 2>&1)" ] || export CCACHE_DISABLE=1
  mkdir -p build
  touch "build/$preset.lock" 2>/dev/null || {
    echo "Root has built here. Go on with sudo, or run: sudo chown -R $(id -un) '$PWD/build'" >&2
    exit 1
  }
  exec 9>"build/$preset.lock"  # two at once would spoil each other's files
  flock -n 9 || { echo "Waiting for another build to end" >&2; flock 9; }
  # One that was made elsewhere would build what lies there: the folder was moved or copied. One that
  # another cmake has had, as before an upgrade of the system, looks for files that went with it.
  [ "$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "build/$preset/CMakeCache.txt" 2>/dev/null)" \
    -ef . ] && [ "$(echo "build/$preset/CMakeFiles"/[0-9]*)" = \
    "build/$preset/CMakeFiles/$(cmake --version | sed -n '1s/.* //p')" ] || rm -rf "build/$preset"
  [ -f "build/$preset/build.ninja" ] || cmake --preset "$preset" >/dev/null
  log=$(mktemp)
  jobs=$(compilations)
  # In English, so that what it says is recognised.
  until LANGUAGE= LC_ALL=C.UTF-8 \
    ninja -C "build/$preset" -j "$jobs" -l "$(($(nproc) + 4))" "$@" 2>&1 |
    tee "$log" | show_progress; do
    if [ "$jobs" -gt 1 ] && grep -qE 'Killed signal terminated|signal 9 \[Killed\]' "$log"; then
      jobs=$((jobs / 2))  # the memory was not enough for so many
    elif ! split_failed_groups; then
      grep -vE '^(\[[0-9]+/[0-9]+\] |/usr/bin/cmake -E env )' "$log" | head -n 80 >&2 || true
      rm -f "$log"
      echo "The build failed." >&2
      exit 1
    fi
  done
  rm -f "$log"
  exec 9>&-
}
