using Windage.Tests.Profile;

// The test runner never comes here: tests start this program themselves to have a process that they may kill.
return args is ["play", var folder, var step] ? KilledSaves.PlayUntilKilled(folder, step) : 2;
