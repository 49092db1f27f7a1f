#!/bin/sh
# build.sh weapons 34 1    makes these models, build.sh weapons makes all of that script
cd "$(dirname "$0")" && export PYTHONDONTWRITEBYTECODE=1
script=$1
shift
blender -b --python-exit-code 3 --python "$script.py" -- "$@" 2>&1 | grep -E "MADE|Error"
