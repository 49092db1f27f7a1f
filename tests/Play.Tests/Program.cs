using Windage.Play.Tests;

// The test runner never comes here: "road FOLDER" is a process that a test starts on a virtual screen.
return args is ["road", var folder] ? FirstRoad.Play(folder) : 2;
