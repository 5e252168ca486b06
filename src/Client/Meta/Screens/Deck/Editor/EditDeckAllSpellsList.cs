namespace Gloamcraft.Client;

/// <summary>The collection of the deck editor.</summary>
public class EditDeckAllSpellsList : NScrollableList;
