# Sourced by the commands in the root: what they need of the machine, and how they build the game.

# Prints the packages that are missing here, one for each "file that proves it:what its package is called".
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

# Names change from system to system. Where the package lists are not there yet, apt-get gets the pattern itself.
newest_package() {
  local found; found=$(apt-cache pkgnames 2>/dev/null | grep -xE "$1" | sort -V | tail -1)
  if [ -n "$found" ] || [[ "$1" != *[\(\[]* ]]; then echo "${found:-$1}"; else echo "'^$1\$'"; fi
}

say_how_to_install() {
  echo "Some libraries are missing. Install them with" >&2
  echo "  apt-get update && apt-get install $(missing_packages | sort -u | tr '\n' ' ')" >&2
  exit 1
}

# Installs what is missing, or says how to and stops. With "own display" it does without a virtual one.
prepare_machine() {
  local own_display=${1:-}
  command -v dotnet >/dev/null || { echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2; exit 1; }
  # By itself the game finds its runtime only where a package would put it.
  local root; root=$(dirname "$(readlink -f "$(command -v dotnet)")")
  [ ! -d "$root/host/fxr" ] || export DOTNET_ROOT="${DOTNET_ROOT:-$root}"
  [ -z "$(missing_packages)" ] && return
  local as=""
  if [ "$(id -u)" != 0 ]; then
    if sudo -n true 2>/dev/null || { [ -t 0 ] && command -v sudo >/dev/null; }; then as=sudo; else as=none; fi
  fi
  if [ "$as" = none ] || ! command -v apt-get >/dev/null; then say_how_to_install; fi
  echo "Some libraries are missing: installing them." >&2
  # The names depend on the package lists, which a fresh system does not have yet.
  $as apt-get update -qq >&2
  # shellcheck disable=SC2046
  $as env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $(missing_packages | sort -u) >/dev/null
  [ -z "$(missing_packages)" ] || say_how_to_install
}

# Builds the game into out/game, compiled ahead, unless nothing has changed since.
build_game() {
  local out=out/game
  is_built && return
  : 2>/dev/null >>.building || { echo "The game cannot be built: $PWD cannot be written to." >&2; exit 1; }
  # Scripts run side by side: the first one builds for all. What the compiler leaves running must not keep the others waiting.
  exec 8<.building
  flock 8
  if ! is_built; then
    touch .building
    echo "Building the game. The first time takes a minute or more." >&2
    dotnet publish src/Quorvel.Desktop -c Release -r linux-x64 -o $out -v q -nologo "-clp:ErrorsOnly;NoSummary" >&2 8<&- || { echo "The game does not build." >&2; exit 1; }
    cp -p .building $out/.built
  fi
  exec 8<&-
}

is_built() {
  [ -f out/game/.built ] && [ -z "$(find src Directory.*.props -newer out/game/.built -type f -not -path '*/obj/*' -not -path '*/bin/*' -print -quit)" ]
}

# Runs a command on a display of its own, so that many can run at once, and ends the shell with its status. It must be the very shell that a
# signal reaches: one above it would be gone before the game has saved.
on_virtual_display() {
  local size=$1 pipe number
  shift
  pipe=$(mktemp -u)
  mkfifo "$pipe"
  # In a session of its own: Ctrl+C is meant for the game, which still saves.
  setsid Xvfb -displayfd 3 -screen 0 "${size}x24" -nolisten tcp -noreset 3>"$pipe" 2>/dev/null &
  trap "kill $! 2>/dev/null" EXIT
  read -r number <"$pipe"
  rm -f "$pipe"
  DISPLAY=":$number" "$@" <&0 &
  local game=$! status
  # Whoever ends this ends the game, which still saves.
  trap 'kill $game 2>/dev/null' INT TERM HUP
  wait $game; status=$?
  while kill -0 $game 2>/dev/null; do wait $game; status=$?; done
  exit $status
}
