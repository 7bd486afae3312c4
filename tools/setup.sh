# Sourced by play, test and bench: installs what is missing on a fresh Debian 12 and configures the build.
# Does nothing when neither list has changed since the last time.
set -euo pipefail
callers_folder=$PWD
cd "$(dirname "${BASH_SOURCE[0]}")/.."

build_folder=${BUILD_FOLDER:-build/release}
wanted=$(cat tools/packages.txt package.json | cksum)

install_packages() {
    local missing=()
    for package in $(cat tools/packages.txt); do
        # Node.js may come with its own npm, from wherever the machine has it.
        [[ $package == nodejs || $package == npm ]] && command -v "${package/nodejs/node}" >/dev/null && continue
        dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null | grep -qx installed || missing+=("$package")
    done
    ((${#missing[@]})) || return 0
    echo "Installing ${missing[*]} (this takes a minute or more)" >&2
    local as_root=()
    [[ $(id -u) == 0 ]] || as_root=(sudo)
    "${as_root[@]}" apt-get update -qq
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

if [[ $(cat build/.installed 2>/dev/null) != "$wanted" ]]; then
    install_packages
    echo "Fetching fonts and icons" >&2
    npm install --silent --no-audit --no-fund
    mkdir -p build
    echo "$wanted" >build/.installed
fi

build() { # build TARGET...
    if [[ ! -f $build_folder/build.ninja ]]; then
        cmake -S . -B "$build_folder" -G Ninja -DSANITIZE="${SANITIZE:-OFF}" >&2
        echo "Building. The first time takes some minutes." >&2
    fi

    # A terminal shows one line of progress; a log gets the output only when the build fails.
    if [[ -t 2 ]]; then
        cmake --build "$build_folder" --target "$@" >&2
        return
    fi
    local log
    if ! log=$(cmake --build "$build_folder" --target "$@" 2>&1); then
        echo "$log" >&2
        return 1
    fi
}

# Paths among the arguments count from where the caller stands.
run() { # run PROGRAM ARGUMENT...
    local program
    program=$(realpath "$build_folder/$1")
    cd "$callers_folder"
    exec "$program" "${@:2}"
}
