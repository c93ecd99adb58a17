# Shared by ./play, ./test and ./build: what the machine needs, the build, and a screen where there is none.

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

# 64 MB (the number is hexadecimal) between collections. Tables and the login data are read in one go and all stay, so collecting
# meanwhile only copies them. The runtime takes this from the environment alone.
export DOTNET_GCgen0size=4000000

# Code that is called often is made fast at once, not when nothing new has been called for a while: the first seconds of a battle bring
# something new all the time.
export DOTNET_TC_CallCountingDelayMs=0

# Battles need large pieces of memory for a moment. The first two give them back to the desktop afterwards, the third lets threads share
# what is free, the last closes the gaps in the heap as soon as half of it is gaps. Pictures of less than 4 MB count as large, too: in the
# heap each battle would leave 5 MB more of gaps. What gzip takes for each line on the wire, 350 KB, does not: getting that from the system
# and giving it back took longer than all else about a command.
export MALLOC_MMAP_THRESHOLD_=400000 MALLOC_TRIM_THRESHOLD_=32000000 MALLOC_ARENA_MAX=2 DOTNET_GCConserveMemory=5

packages=(libgl1 libgl1-mesa-dri libglx-mesa0 libx11-6 libxcursor1 libxi6 libxinerama1 libxrandr2 libfontconfig1
  xvfb xauth libxtst6 dbus fonts-vollkorn fonts-lato fonts-noto-cjk)

# Pages of 2 MB for the textures that Mesa keeps in memory: the kernel takes half as long to hand them out, which the loading bar feels.
export GLIBC_TUNABLES=${GLIBC_TUNABLES:-glibc.malloc.hugetlb=1}

install_packages() {
  command -v dotnet >/dev/null || { echo "Sixways needs the .NET 10 SDK." >&2; exit 1; }
  command -v dpkg-query >/dev/null || return 0
  local package missing=() as_root=()
  for package in "${packages[@]}"; do
    [ "$(dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0
  if [ "$(id -u)" -ne 0 ]; then
    sudo -n true 2>/dev/null || { echo "Please run first: sudo apt-get install ${missing[*]}" >&2; exit 1; }
    as_root=(sudo -n)
  fi
  echo "Installing ${missing[*]}"
  "${as_root[@]}" apt-get update -qq
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

# program NAME: the built program of that project.
program() { echo "$PWD/out/build/bin/$1/current/Sixways.$1"; }

# precompiled NAME: the same as scripts/precompile leaves it.
precompiled() { echo "$PWD/out/precompiled/$1/Sixways.$1"; }

# in_turn COMMAND...: waits for one of this machine's places. Several checkouts that build and test at once get done sooner one after
# the other than all together.
in_turn() {
  local places=~/.cache/sixways/places place handle code=0
  command -v flock >/dev/null || { "$@"; return; }
  mkdir -p "$places"
  while :; do
    for place in $(seq "$(nproc)"); do
      exec {handle}>"$places/$place"
      if flock -n "$handle"; then
        "$@" {handle}>&- || code=$?
        exec {handle}>&-
        return $code
      fi
      exec {handle}>&-
    done
    sleep 2
  done
}

compile() { in_turn dotnet msbuild "${1:-Sixways.slnx}" -restore -v:q -tl:off -nologo -nodeReuse:false -m:2; }

build_content() { in_turn "$(program ContentBuilder)"; }

has_screen() { [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ] || [ "$(uname)" != Linux ]; }

on_virtual_screen() { xvfb-run -a -s '-screen 0 1280x720x24 -noreset' "$@"; }

# The SDK's own folder, so that the built programs find the runtime wherever it is installed.
if command -v dotnet >/dev/null; then
  export DOTNET_ROOT=${DOTNET_ROOT:-$(dirname "$(readlink -f "$(command -v dotnet)")")}
fi
