# Sourced by play, test, playtest, bench and .ci/run: installs what is missing on a fresh Debian 12, 13 or 14 and
# configures the build. Does nothing when neither a list nor the system has changed since the last time.
set -euo pipefail
callers_folder=$PWD
cd "$(dirname "${BASH_SOURCE[0]}")/.."

# The build's tools misread signs such as # or [ in a path: there it goes through a link.
if [[ $PWD == *[^[:alnum:]/._+()\ -]* ]]; then
    link=${XDG_CACHE_HOME:-~/.cache}/skyvander/$(pwd -P | md5sum | cut -c1-8)
    mkdir -p "${link%/*}"
    ln -sfn "$(pwd -P)" "$link"
    cd "$link"
fi

build_folder=${BUILD_FOLDER:-build/release}
debian=$(cut -d. -f1 /etc/debian_version 2>/dev/null || true)  # its derivatives have names of their own
wanted=$(cat tools/packages.txt package.json - <<<"$debian" | cksum)

fail() { # fail LINE...
    printf '%s\n' "$@" >&2
    exit 1
}

# Two set-ups at a time would write the same files. The lock is inherited: a build whose script was killed still writes.
alone() { # alone FOLDER FUNCTION ARGUMENT...
    mkdir -p "$1"
    (
        # A system without flock is to hear that this is for Debian.
        if command -v flock >/dev/null && ! flock --nonblock 9; then
            echo "Waiting for another set-up, which is under way" >&2
            flock 9
        fi
        "${@:2}"
    ) 9>"$1/.lock"
}

# A terminal shows how a long step gets on; a log gets its output only when it fails.
step() { # step COMMAND...
    if [[ -t 2 ]]; then
        "$@" >&2
        return
    fi
    local log
    log=$("$@" 2>&1) || fail "$log"
}

install_packages() {
    command -v apt-get >/dev/null || fail "This set-up knows Debian 12, 13 and 14 only. What it needs is listed in tools/packages.txt."

    local missing=()
    for package in $(cat tools/packages.txt); do
        # From Debian 14 on a newer clang serves, without a number in its name.
        [[ $debian == 12 || $debian == 13 ]] || package=${package/-19/}
        # Node.js may come with its own npm, from wherever the machine has it.
        [[ $package == nodejs || $package == npm ]] && command -v "${package/nodejs/node}" >/dev/null && continue
        dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
    done
    ((${#missing[@]})) || return 0

    echo "Installing from Debian, which takes some minutes: ${missing[*]}" >&2
    local as_root=() install=(apt-get install -y --no-install-recommends "${missing[@]}")
    if [[ $(id -u) != 0 ]]; then
        as_root=(sudo)
        sudo true || fail "Only root can install them. Run this as root, then start again:" \
            "    apt-get update && ${install[*]}"
    fi
    {
        step "${as_root[@]}" apt-get update
        step "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive "${install[@]}"
    } 9>&-  # services that it starts would keep the lock
}

# What root has built belongs to whom the folder does: in root's own, to who has built there before, or else to USER.
hand_over() { # hand_over USER
    local owner
    for owner in $(stat -c %u . build 2>/dev/null) "$1"; do [[ $owner == 0 ]] || break; done
    chown -R "$owner" build node_modules 2>/dev/null || true  # some disks know no owners
}

# However a script of root's ends. exec passes this by, so it comes after a hand-over.
[[ $(id -u) != 0 ]] || trap 'hand_over root' EXIT

# With sudo, root installs the packages and hands over what earlier starts have left to it: the build and the progress.
# All else is done as who has called, unless he cannot come here, as into root's home.
if [[ $(id -u) == 0 && ${SUDO_USER:-root} != root ]] &&
    sudo -u "$SUDO_USER" test -r "$(pwd -P)/tools/setup.sh" -a -x "$callers_folder"; then
    alone build install_packages
    mkdir -p build node_modules
    hand_over "$SUDO_USER"

    roots=~root/.local/share/skyvander
    own=$(sudo -Hu "$SUDO_USER" sh -c 'mkdir -p ~/.local/share && echo ~/.local/share/skyvander')
    if [[ -d $roots && ! -e $own ]]; then
        chown -R "$SUDO_USER:" "$roots"
        mv "$roots" "$own"
    elif [[ -e $roots/store.db ]]; then
        echo "You have a game of your own. What root has played stays in $roots." >&2
    fi

    cd "$callers_folder"
    exec sudo -Hu "$SUDO_USER" XDG_RUNTIME_DIR="/run/user/$SUDO_UID" bash "$0" "$@"
fi

install_all() {
    [[ $(cat build/.installed 2>/dev/null) != "$wanted" ]] || return 0

    install_packages
    echo "Fetching fonts and icons" >&2
    step npm install --loglevel=error --no-audit --no-fund --no-update-notifier
    echo "$wanted" >build/.installed
}

# Who builds here, if somebody else: what he has built can be played, and no more. What else lies below build, such as
# pictures, does not tell.
builder=$(find "$build_folder" node_modules build/. -path 'build/./[^.]*' -prune -o \
    ! -user "$(id -u)" ! -writable -printf %u -quit 2>/dev/null || true)
mkdir -p build node_modules 2>/dev/null || builder=$(stat -c %U .)
[[ $builder ]] || alone build install_all

# What was configured in another place, and moved or copied here, would build and play the files that lie there. And an
# upgrade may have taken a library away.
is_for_here() { # is_for_here PROGRAM
    [[ $(sed -n 's/^Skyvander_SOURCE_DIR:STATIC=//p' "$build_folder/CMakeCache.txt" 2>/dev/null) -ef . &&
        $(ldd "$build_folder/$1" 2>/dev/null) != *'not found'* ]]
}

build() { # build TARGET...
    if [[ ! $builder ]]; then
        alone "$build_folder" configure_and_build "$@" && return
        # An upgrade may have taken packages, or changed what the compiler has made: then only a new build succeeds.
        alone build install_packages
        if [[ /var/lib/dpkg/status -nt $build_folder/.begun ]]; then
            echo "The system has changed since the last build." >&2
            rm -f "$build_folder/CMakeCache.txt"
            alone "$build_folder" configure_and_build "$@" && return
        fi
        # After a power cut, files may be left empty that count as built.
        local built
        built=$(realpath -s "${BUILD_FOLDER:-build}")
        fail "Unless the disk or the memory is full, or you have changed the game's files, delete $built and start again."
    elif [[ ! -O . && -x $build_folder/$1 ]] && is_for_here "$1"; then
        echo "Starting what $builder has built here. Changes since then wait for $builder." >&2
    elif [[ -O . || $builder == root ]]; then
        fail "Only $builder can build here. Start this once with sudo: then you can." \
            "Or copy the game to a folder of your own, and start it there."
    else
        fail "Only $builder can build here. Copy the game to a folder of your own, and start it there."
    fi
}

# How many files to compile at a time: one for each core, if 600 MB are free for each. A container has its own limit.
compilers() {
    cat /proc/meminfo /sys/fs/cgroup/{,memory/}memory.{max,limit_in_bytes,stat} 2>/dev/null | awk -v most="$(nproc)" '
        /^MemAvailable:/ { free = $2 * 1024 }
        /^[0-9]+$/ { limit = $1 }
        /^(anon|total_rss) / { used = $2 }
        END {
            if (limit && limit - used < free) free = limit - used
            room = int(free / 600e6)
            print room < 1 ? 1 : room < most ? room : most
        }' || true
}

# Whoever only plays has his game soonest when files are compiled a dozen at a time. All else builds file by file, which
# suits changes, and from then on so does ./play.
configure_and_build() {
    local quick=OFF minutes_on_one_core=55
    [[ $* != skyvander ]] || quick=ON minutes_on_one_core=14
    export CMAKE_BUILD_PARALLEL_LEVEL=${CMAKE_BUILD_PARALLEL_LEVEL:-$(compilers)}
    if ! is_for_here tables; then  # which every target needs
        rm -rf "$build_folder"/{build.ninja,.ninja_deps,CMakeCache.txt,CMakeFiles,tables}
        touch "$build_folder/.begun"
    fi
    if [[ ! -f $build_folder/build.ninja ]] ||
        { [[ $quick == OFF ]] && grep -q '^QUICK:BOOL=ON' "$build_folder/CMakeCache.txt"; }; then
        echo "Building. The first time takes about $((minutes_on_one_core / CMAKE_BUILD_PARALLEL_LEVEL + 1)) minutes." >&2
        step cmake -S . -B "$build_folder" -G Ninja -DQUICK=$quick ${SANITIZE:+-DSANITIZE="$SANITIZE"} --log-level=WARNING ||
            return
    fi
    step cmake --build "$build_folder" --target "$@"
}

# Paths among the arguments count from where the caller stands.
run() { # run PROGRAM ARGUMENT...
    local program
    program=$(realpath "$build_folder/$1")
    [[ $(id -u) != 0 ]] || hand_over root
    cd "$callers_folder"
    exec "$program" "${@:2}"
}
