# Sourced by play, test, playtest, bench and .ci/run: installs what is missing on a fresh Debian 12 and configures the
# build. Does nothing when neither list has changed since the last time.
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
wanted=$(cat tools/packages.txt package.json | cksum)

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
    command -v apt-get >/dev/null || fail "This set-up knows Debian 12 only. What it needs is listed in tools/packages.txt."

    local missing=()
    for package in $(cat tools/packages.txt); do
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

is_installed() { [[ $(cat build/.installed 2>/dev/null) == "$wanted" ]]; }

# With sudo only the packages are installed as root: all else goes on as who has called. What earlier starts have left
# to root is handed over: the build to the folder's owner, and the progress to who has none.
go_on_as() { # go_on_as USER ARGUMENT...
    local home owner script saved=.local/share/skyvander
    home=$(getent passwd "$1" | cut -d: -f6)
    local as_user=(setpriv --reuid "$1" --regid "$(id -g "$1")" --init-groups
        env HOME="$home" USER="$1" LOGNAME="$1" XDG_RUNTIME_DIR="/run/user/$(id -u "$1")")
    "${as_user[@]}" [ -x "$(pwd -P)" ] || return 0 # as in root's home: what lies there is root's alone

    is_installed || alone build install_packages
    mkdir -p build node_modules
    owner=$(stat -c %u .)
    chown -R "${owner/#0/"$1"}" build node_modules
    if [[ -d ~root/$saved && ! -e $home/$saved ]]; then
        "${as_user[@]}" mkdir -p "$home/$saved"
        cp -r ~root/$saved/. "$home/$saved"
        chown -R "$1:" "$home/$saved"
    elif [[ ~root/$saved/store.db -nt $home/$saved/store.db ]]; then
        echo "What was played as root lies in $(echo ~root)/$saved." \
            "To go on with it, rename $home/$saved, and start with sudo again." >&2
    fi

    cd "$callers_folder"
    script=$(realpath "$0")
    "${as_user[@]}" [ -x "$PWD" ] || cd /
    exec "${as_user[@]}" bash "$script" "${@:2}"
}
caller=${SUDO_USER:-${DOAS_USER:-root}}
[[ $(id -u) != 0 || $caller == root ]] || ! id "$caller" >/dev/null 2>&1 || go_on_as "$caller" "$@"

install_all() {
    ! is_installed || return 0

    install_packages
    echo "Fetching fonts and icons" >&2
    step npm install --loglevel=error --no-audit --no-fund --no-update-notifier
    echo "$wanted" >build/.installed
}

# Who builds here, if somebody else: what he has built can be played, and no more.
builder=$(find build node_modules ! -user "$(id -u)" ! -writable -printf %u -quit 2>/dev/null || true)
mkdir -p build node_modules 2>/dev/null || [[ -O . ]] || builder=$(stat -c %U .)
[[ $builder ]] || alone build install_all

# What was configured in another place, and moved or copied here, would build and play the files that lie there.
is_for_here() { [[ $(sed -n 's/^Skyvander_SOURCE_DIR:STATIC=//p' "$build_folder/CMakeCache.txt" 2>/dev/null) -ef . ]]; }

build() { # build TARGET...
    if [[ ! $builder ]]; then
        alone "$build_folder" configure_and_build "$@"
    elif [[ -O . ]]; then
        fail "What was built and played here as $builder is still $builder's. Run this as root, and it is yours:" \
            "    SUDO_USER=$(id -un) $(printf %q "$(pwd -P)")/play"
    elif [[ -x $build_folder/$1 ]] && is_for_here; then
        echo "Starting what $builder has built here. Changes since then wait until $builder starts it." >&2
    else
        fail "Only $builder can build here. Copy the game to a folder of your own, and start it there:" \
            "    cp -r $(printf %q "$(pwd -P)") ~"
    fi
}

# Whoever only plays has his game soonest when files are compiled a dozen at a time. All else builds file by file, which
# suits changes, and from then on so does ./play.
configure_and_build() {
    local quick=OFF minutes_on_one_core=55
    [[ $* != skyvander ]] || quick=ON minutes_on_one_core=14
    is_for_here || rm -rf "$build_folder"/{build.ninja,CMakeCache.txt,CMakeFiles}
    if [[ ! -f $build_folder/build.ninja ]] ||
        { [[ $quick == OFF ]] && grep -q '^QUICK:BOOL=ON' "$build_folder/CMakeCache.txt"; }; then
        echo "Building. The first time takes about $((minutes_on_one_core / $(nproc) + 1)) minutes." >&2
        step cmake -S . -B "$build_folder" -G Ninja -DQUICK=$quick ${SANITIZE:+-DSANITIZE="$SANITIZE"} --log-level=WARNING
    fi
    step cmake --build "$build_folder" --target "$@"
}

# Paths among the arguments count from where the caller stands.
run() { # run PROGRAM ARGUMENT...
    local program
    program=$(realpath "$build_folder/$1")
    cd "$callers_folder"
    exec "$program" "${@:2}"
}
