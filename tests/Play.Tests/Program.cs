using Windage.Play.Tests;

// The test runner never comes here: these are processes that tests start on a virtual screen.
return args switch
{
    ["road", var folder] => new FirstRoad().Play(folder),
    ["prizes", var folder] => new PrizeRoad().Play(folder),
    ["backpack", var folder] => new BackpackRoad().Play(folder),
    ["screens", var folder] => new ScreenRoad().Play(folder),
    ["window", var title, var program] => PublishedGameTests.WaitForWindow(title, program),
    _ => 2,
};
