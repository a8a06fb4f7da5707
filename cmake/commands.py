"""commands.py FILE: takes the compiled headers out of the compile commands, since clang's tools can't
read those of g++."""
import re
import sys
from pathlib import Path

commands = Path(sys.argv[1])
commands.write_text(re.sub(r' (-fpch-preprocess|-Winvalid-pch|-include \S*cmake_pch\.hxx)(?= )', '',
                           commands.read_text()))
