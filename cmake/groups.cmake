# A first build compiles sources in groups: groups.py.

# Python starts once for each target, so without the detour that managers of its versions take.
find_program(PYTHON python3 HINTS /usr/bin REQUIRED)

# Puts groups into the place of the target's sources.
function(group_sources target variable)
  execute_process(COMMAND ${PYTHON} cmake/groups.py ${CMAKE_BINARY_DIR}/groups/${target} ${${variable}}
                  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE compiled
                  COMMAND_ERROR_IS_FATAL ANY)
  # A change to one of a group takes that apart.
  set(grouped ${${variable}})
  list(REMOVE_ITEM grouped ${compiled})
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${grouped})
  set(${variable} ${compiled} PARENT_SCOPE)
endfunction()
