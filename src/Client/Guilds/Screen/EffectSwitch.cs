namespace Gloamcraft.Client;

public static class EffectSwitch
{
    /// <summary>Sets one of two triggers and resets the other, which might not have been processed yet.</summary>
    public static void Switch(this StateMachine effect, bool isOn, string on, string off)
    {
        effect.ResetTrigger(isOn ? off : on);
        effect.SetTrigger(isOn ? on : off);
    }
}
