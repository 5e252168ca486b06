namespace Gloamcraft.Battle;

public static class UserEventTypeLookup
{
    /// <summary>The name under which quest progress is sent.</summary>
    public static string ToStringLookup(this UserEventType type) => EnumUtil.NameOf(type);
}
