/*
 * Holds constant parameter names; AudioPreferences spells out "music" itself, so change both
 * together.
 */
namespace Gloamcraft.Framework;

/// <summary>Names of sound parameters.</summary>
public static class AudioConstants
{
    public const string MusicVolumeName = "music";
    public const string MasterVolumeName = "master";
    public const string StartingSample = "startingSample";
}
