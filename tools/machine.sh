# Shared by the scripts in the root folder: installs system packages, builds the game, provides a virtual display.

# Prints the missing packages. Each line of the list is "library to look for:package that contains it".
missing_packages() {
  local known; known=$(ldconfig -p 2>/dev/null || /sbin/ldconfig -p)
  local library name
  while IFS=: read -r library name; do
    case "$known" in *"$library"*) ;; *) newest_package "$name" ;; esac
  done <<'LIST'
libGL.so.1:libgl1
libGLX_mesa.so.0:libglx-mesa0
libasound.so.2:libasound2(t64)?
libX11.so.6:libx11-6
libXi.so.6:libxi6
libXcursor.so.1:libxcursor1
libXrandr.so.2:libxrandr2
libXinerama.so.1:libxinerama1
libicuuc.so:libicu[0-9]+
LIST
  [ -n "$own_display" ] || command -v Xvfb >/dev/null || echo xvfb
}

# Package names differ between releases. Without package lists, prints the pattern itself, which apt-get accepts too.
newest_package() {
  local found=$1
  # Only for patterns: listing all packages takes about a second on systems without apt's cache, such as most containers.
  case "$1" in *[\(\[]*) found=$(apt-cache pkgnames 2>/dev/null | grep -xE "$1" | sort -V | tail -1) ;; esac
  echo "${found:-"'^$1\$'"}"
}

say_how_to_install() {
  echo "Some libraries are missing. Install them as root with:" >&2
  echo "  apt-get update && apt-get install $(missing_packages | sort -u | tr '\n' ' ')" >&2
  exit 1
}

# Installs missing packages, or prints how to and exits. With "own display", Xvfb is not required.
prepare_machine() {
  local own_display=${1:-}
  command -v dotnet >/dev/null || { echo "The .NET 10 SDK is not installed. Get it from https://dotnet.microsoft.com/download" >&2; exit 1; }
  # The game's executable finds the runtime by itself only in the default locations.
  local root; root=$(dirname "$(readlink -f "$(command -v dotnet)")")
  [ ! -d "$root/host/fxr" ] || export DOTNET_ROOT="${DOTNET_ROOT:-$root}"
  [ -z "$(missing_packages)" ] && return
  command -v apt-get >/dev/null || say_how_to_install
  local as=""
  if [ "$(id -u)" != 0 ]; then
    as=sudo
    sudo -n true 2>/dev/null || { [ -t 0 ] && command -v sudo >/dev/null && sudo -v -p "Password of %p for installing missing libraries: "; } || say_how_to_install
  fi
  echo "Installing missing libraries." >&2
  # The package names are looked up in the package lists, which a fresh system does not have yet.
  $as apt-get update -qq >&2
  # shellcheck disable=SC2046
  $as env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $(missing_packages | sort -u) >/dev/null
  [ -z "$(missing_packages)" ] || say_how_to_install
}

# Builds the game into out/game, compiled ahead of time, unless it is up to date.
build_game() {
  local out=out/game
  is_built && return
  : 2>/dev/null >>.building || { echo "Cannot build the game: $PWD is not writable." >&2; exit 1; }
  # Parallel scripts wait for the first one's build. The compiler's background processes must not inherit the lock (8<&-).
  exec 8<.building
  flock 8
  if ! is_built; then
    touch .building
    echo "Building the game. The first build takes a minute or more." >&2
    dotnet publish src/Quorvel.Desktop -c Release -r linux-x64 -o $out -v q -nologo "-clp:ErrorsOnly;NoSummary" >&2 8<&- || { echo "The build failed." >&2; exit 1; }
    cp -p .building $out/.built
  fi
  exec 8<&-
}

is_built() {
  [ -f out/game/.built ] && [ -z "$(find src Directory.*.props -newer out/game/.built -type f -not -path '*/obj/*' -not -path '*/bin/*' -print -quit)" ]
}

# Runs a command on its own virtual display and exits with its status. Call it from the script's main shell: that one receives the signals and
# must wait until the game has saved.
on_virtual_display() {
  local size=$1 pipe number
  shift
  pipe=$(mktemp -u)
  mkfifo "$pipe"
  # In its own session, so that Ctrl+C reaches only the game, which then saves and quits.
  setsid Xvfb -displayfd 3 -screen 0 "${size}x24" -nolisten tcp -noreset 3>"$pipe" 2>/dev/null &
  trap "kill $! 2>/dev/null" EXIT
  read -r number <"$pipe"
  rm -f "$pipe"
  DISPLAY=":$number" "$@" <&0 &
  local game=$! status
  # Forward the signals to the game, which then saves and quits.
  trap 'kill $game 2>/dev/null' INT TERM HUP
  wait $game; status=$?
  while kill -0 $game 2>/dev/null; do wait $game; status=$?; done
  exit $status
}
