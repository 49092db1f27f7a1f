using Windage.Play.Tests;

// The test runner never comes here: these are processes that tests start on a virtual screen.
return args switch
{
    ["road", var folder] => FirstRoad.Play(folder),
    ["window", var title, var program] => PublishedGameTests.WaitForWindow(title, program),
    _ => 2,
};
