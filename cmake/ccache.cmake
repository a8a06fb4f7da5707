# Compiles through ccache where it is installed, shared by all checkouts of this machine. What is in
# the precompiled headers it is told by folders.cmake.
find_program(CCACHE ccache)
if(CCACHE)
  get_filename_component(above ${CMAKE_SOURCE_DIR} DIRECTORY)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env
      CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime
      CCACHE_PCH_EXTSUM=true CCACHE_NOHASHDIR=true CCACHE_BASEDIR=${above} ${CCACHE})
endif()
