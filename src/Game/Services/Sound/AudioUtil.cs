/*
 * Turns a weapon's sound id and a kind of sound into a clip name, by reading the column for that
 * kind from the id's row in the weapon sound table.
 */
namespace Windage.Services.Sound;

/// <summary>The sounds that a weapon makes.</summary>
public enum AudioType { Fire, Reload1, Reload2, Shell, Fill1, Fill2, Ready, Relax, switchover, Show1, Show2 }

/// <summary>The names of weapon sounds.</summary>
public static class AudioUtil
{
    /// <summary>Empty when the weapon's row has none.</summary>
    public static string GetAudioClipPath(int gunAudio, AudioType kind)
    {
        GunAudioTypeDefine? row = DataManager.Instance.csvData.GetGunAudioTypeByID(gunAudio);
        // An id without a row and a value outside the enum both give an empty string, not an
        // exception. A new kind needs its own arm here, or it falls through to the last one.
        return row is null ? "" : kind switch
        {
            AudioType.Fire => row.Fire,
            AudioType.Reload1 => row.Reload1,
            AudioType.Reload2 => row.Reload2,
            AudioType.Shell => row.Shell,
            AudioType.Fill1 => row.Fill1,
            AudioType.Fill2 => row.Fill2,
            AudioType.Ready => row.Ready,
            AudioType.Relax => row.Relax,
            AudioType.switchover => row.switchover,
            AudioType.Show1 => row.Show1,
            AudioType.Show2 => row.Show2,
            _ => "",
        };
    }
}
