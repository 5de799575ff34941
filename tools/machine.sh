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
  command -v Xvfb >/dev/null || echo xvfb
}

# Names change from system to system. Where the package lists are not there yet, the pattern stands for the name.
newest_package() {
  local found; found=$(apt-cache pkgnames 2>/dev/null | grep -xE "$1" | sort -V | tail -1)
  echo "${found:-$1}"
}

# Installs what is missing, or says how to and stops.
prepare_machine() {
  command -v dotnet >/dev/null || { echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2; exit 1; }
  [ -z "$(missing_packages)" ] && return
  local as=""
  if [ "$(id -u)" != 0 ]; then
    if sudo -n true 2>/dev/null || { [ -t 0 ] && command -v sudo >/dev/null; }; then as=sudo; else as=none; fi
  fi
  if [ "$as" = none ] || ! command -v apt-get >/dev/null; then
    echo "Some libraries are missing. Install them with" >&2
    echo "  apt-get install $(missing_packages | sort -u | tr '\n' ' ')" >&2
    exit 1
  fi
  # The names depend on the package lists, which a fresh system does not have yet.
  $as apt-get update -qq >&2
  # shellcheck disable=SC2046
  DEBIAN_FRONTEND=noninteractive $as apt-get install -y -qq --no-install-recommends $(missing_packages | sort -u) >&2
}

# Builds the game into out/game, compiled ahead, unless nothing has changed since.
build_game() {
  local out=out/game
  [ -f $out/.built ] && [ -z "$(find src Directory.*.props -newer $out/.built -type f -not -path '*/obj/*' -not -path '*/bin/*' -print -quit)" ] && return
  touch .building
  dotnet publish src/Quorvel.Desktop -c Release -r linux-x64 -o $out -v q -nologo "-clp:ErrorsOnly;NoSummary" >&2 || { rm -f .building; echo "The game does not build." >&2; exit 1; }
  mv .building $out/.built
}

# Runs a command on a display of its own, so that many can run at once.
on_virtual_display() (
  local size=$1 pipe number
  shift
  pipe=$(mktemp -u)
  mkfifo "$pipe"
  Xvfb -displayfd 3 -screen 0 "${size}x24" -nolisten tcp -noreset 3>"$pipe" 2>/dev/null &
  trap "kill $! 2>/dev/null" EXIT
  read -r number <"$pipe"
  rm -f "$pipe"
  DISPLAY=":$number" "$@"
)
