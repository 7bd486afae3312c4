#!/usr/bin/env bash
# music.sh NOTES.abc OUT.ogg FINISHER: plays the notes into a file and has it made ready for repeating.
# Each version is rendered once on a machine, as ccache compiles once.
set -euo pipefail
folder=$(dirname "$0")
version=$(cat "$1" "$0" "$folder/music.cpp" "$folder/finish.h" | sha256sum | cut -c1-40)
kept=${XDG_CACHE_HOME:-~/.cache}/skyvander/$version.ogg
if [[ ! -f $kept ]]; then
    work=$(mktemp -d)
    trap 'rm -rf "$work"' EXIT
    abc2midi "$1" -o "$work/piece.mid" >"$work/told"
    if grep -E 'Error|Warning' "$work/told" >&2; then
        echo "$1 cannot be played as it stands" >&2
        exit 1
    fi
    fluidsynth -ni -q -r 48000 -g 0.5 -o synth.reverb.room-size=0.7 -o synth.reverb.level=0.5 \
        -o synth.chorus.active=0 -F "$work/piece.wav" /usr/share/sounds/sf2/TimGM6mb.sf2 "$work/piece.mid" >/dev/null
    "$3" "$1" "$work/piece.wav" "$work/piece.ogg"
    mkdir -p "$(dirname "$kept")"
    mv "$work/piece.ogg" "$kept.$$" && mv "$kept.$$" "$kept"  # in one step, however many builds run
fi
cp "$kept" "$2"
