namespace Gloamcraft.Client;

/// <summary>Leads the hand to the first upgrade.</summary>
[Shell]
public class UpgradeCardTutorial : TutorialController;

/// <summary>Says once that decks have grown to their full size.</summary>
[Shell]
public class EditDeckFullDeckTutorial : TutorialController;
