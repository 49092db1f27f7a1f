/*
 * Starts data reading and save-on-pause once Global has loaded the tables.
 */
namespace Windage.Services.StartUp;

/// <summary>What "startup" sets off.</summary>
public sealed class StartupCommand : MacroCommand
{
    public StartupCommand()
    {
        AddSubCommand(() => new ReadCfgCommand());
        // Registers only now, so a failed boot never reaches its saving.
        AddSubCommand(() => new DeviceStateCommand());
    }
}
