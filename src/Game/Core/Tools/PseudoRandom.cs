using System.Security.Cryptography;

namespace Windage.Core.Tools;

/// <summary>Chance in thousandths, whole numbers and random bytes.</summary>
public sealed class PseudoRandom : Singleton<PseudoRandom>
{
    public const int THOUSAND = 1000;

    public static PseudoRandom getInstance() => Instance;

    /// <summary>0 is one chance in a thousand, 999 and more always, below 0 never.</summary>
    public bool happen(int limitation) => next(THOUSAND) <= limitation;

    /// <summary>0 is never, 1 always.</summary>
    public bool happen(float withInOne) => withInOne > 0 && (withInOne >= 1 || happen((int)(withInOne * THOUSAND)));

    public int next(int limitation) => next(0, limitation);

    /// <summary>The upper bound is not drawn.</summary>
    public int next(int min, int max) => World.Current.Dice.Range(min, max);

    /// <summary>Unpredictable, since salts are made of them.</summary>
    public static byte[] generateRandom(int bytecount) => RandomNumberGenerator.GetBytes(bytecount);
}
