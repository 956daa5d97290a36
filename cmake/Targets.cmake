# Every source file below a layer's folder belongs to its library: a new file needs no line here.

# The sources of one folder are compiled as one: Qt's headers cost more than most files themselves. So a name that is
# local to a file must be the only one in its folder.
function(compile_by_folders name)
  set_target_properties(${name} PROPERTIES UNITY_BUILD ${COMPILE_BY_FOLDERS} UNITY_BUILD_MODE GROUP)
  get_target_property(sources ${name} SOURCES)
  list(FILTER sources INCLUDE REGEX "\\.cpp$")
  foreach(source IN LISTS sources)
    cmake_path(GET source PARENT_PATH folder)
    cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    string(MAKE_C_IDENTIFIER ${folder} group)
    set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${group})
  endforeach()
endfunction()

# add_layer(name [LINK libraries...])
function(add_layer name)
  cmake_parse_arguments(ARG "" "" "LINK" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp *.h *.qrc)
  file(GLOB_RECURSE forms CONFIGURE_DEPENDS *.ui)
  # Not by AUTOUIC: ninja would see a changed form only in its next run.
  qt5_wrap_ui(form_headers ${forms})
  add_library(${name} SHARED ${sources} ${form_headers})
  if(form_headers)
    add_custom_target(${name}_forms DEPENDS ${form_headers}) # for editors, without a build
    add_dependencies(forms ${name}_forms)
  endif()
  target_include_directories(${name} PRIVATE ${CMAKE_CURRENT_BINARY_DIR})
  target_link_libraries(${name} PUBLIC ${ARG_LINK})
endfunction()

# Widget headers cost seconds a file: the libraries that draw take them precompiled, and once for each folder.
function(precompile_widgets name)
  target_precompile_headers(${name} PRIVATE <QtWidgets>)
  compile_by_folders(${name})
endfunction()

set(SANITIZER_OPTIONS
    # Else the leak checker of g++ 12 misreads a thread-local block 16 bytes into a page, and crashes.
    # Freed memory is overwritten: Qt is not instrumented, and shows its use of it only by a crash.
    ASAN_OPTIONS=intercept_tls_get_addr=0:max_free_fill_size=4096
    LSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/tests/support/leaks.txt:print_suppressions=0
    UBSAN_OPTIONS=print_stacktrace=1
    TSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/tests/support/races.txt:ignore_noninstrumented_modules=1:history_size=7)

# add_tests(LINK libraries...): each *Test.cpp of the folder is one test program.
# *ScreenTest.cpp needs a real screen, and has it for itself.
function(add_tests)
  cmake_parse_arguments(ARG "" "" "LINK" ${ARGN})
  file(GLOB_RECURSE tests CONFIGURE_DEPENDS *Test.cpp)
  foreach(source IN LISTS tests)
    get_filename_component(name ${source} NAME_WE)
    add_executable(${name} ${source})
    target_link_libraries(${name} PRIVATE testsupport ${ARG_LINK})
    # All tests share one precompiled header, which fits only a program that is built with the same flags.
    target_precompile_headers(${name} REUSE_FROM testsupport)
    # A test includes its own moc file, so this one is empty.
    set_source_files_properties(${CMAKE_CURRENT_BINARY_DIR}/${name}_autogen/mocs_compilation.cpp
                                PROPERTIES SKIP_PRECOMPILE_HEADERS ON)
    add_test(NAME ${name} COMMAND ${name})
    set_tests_properties(${name} PROPERTIES TIMEOUT 600 ENVIRONMENT "${SANITIZER_OPTIONS}")
    if(name MATCHES "ScreenTest$")
      set_tests_properties(${name} PROPERTIES RESOURCE_LOCK screen LABELS screen)
    endif()
  endforeach()
endfunction()
