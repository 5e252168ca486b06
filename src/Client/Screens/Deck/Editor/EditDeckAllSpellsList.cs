namespace Gloamcraft.Client;

/// <summary>The player's collection in the deck editor.</summary>
public class EditDeckAllSpellsList : NScrollableList;
