namespace Gloamcraft.Battle;

public static class WizardEvents
{
    /// <summary>Raised when the active wizard changes or a wizard is unlocked.</summary>
    public class WizardTypeEventArgs(WizardType wizardType, WizardType oldWizardType, IEventDispatcher? target)
        : EventArgs(target, true, true)
    {
        public WizardTypeEventArgs(WizardType wizardType, IEventDispatcher? target) : this(wizardType, default, target)
        {
        }

        public readonly WizardType WizardType = wizardType;
        public readonly WizardType OldWizardType = oldWizardType;
    }
}
