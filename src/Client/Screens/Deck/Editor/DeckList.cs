namespace Gloamcraft.Client;

/// <summary>The slots of a deck. A cell recognises by this class that it does not belong to the collection.</summary>
public class DeckList : NList;
