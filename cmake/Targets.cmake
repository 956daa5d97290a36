# Every source file below a layer's folder belongs to its library: a new file needs no line here.

# add_layer(name [LINK libraries...])
function(add_layer name)
  cmake_parse_arguments(ARG "" "" "LINK" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS *.cpp *.h *.qrc)
  file(GLOB_RECURSE forms CONFIGURE_DEPENDS *.ui)
  # Not by AUTOUIC: ninja would see a changed form only in its next run.
  qt5_wrap_ui(form_headers ${forms})
  add_library(${name} SHARED ${sources} ${form_headers})
  target_include_directories(${name} PRIVATE ${CMAKE_CURRENT_BINARY_DIR})
  target_link_libraries(${name} PUBLIC ${ARG_LINK})
endfunction()

# Widget headers cost seconds a file; only the libraries that draw take them precompiled.
function(precompile_widgets name)
  target_precompile_headers(${name} PRIVATE <QtWidgets>)
endfunction()

set(SANITIZER_OPTIONS
    # Else the leak checker of g++ 12 misreads a thread-local block 16 bytes into a page, and crashes.
    ASAN_OPTIONS=intercept_tls_get_addr=0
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
    add_test(NAME ${name} COMMAND ${name})
    set_tests_properties(${name} PROPERTIES TIMEOUT 180 ENVIRONMENT "${SANITIZER_OPTIONS}")
    if(name MATCHES "ScreenTest$")
      set_tests_properties(${name} PROPERTIES RESOURCE_LOCK screen LABELS screen)
    endif()
  endforeach()
endfunction()
