using Windage.Engine.Tests;

// The test runner never comes here: tests start this program themselves to have a process that they may kill.
return args is ["save", var file, var step, var round] ? StorageTests.SaveAndDie(file, step, int.Parse(round)) : 2;
