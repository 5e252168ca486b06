namespace Gloamcraft.Client;

/// <summary>The slots of a deck. By its class a cell knows that it isn't in the collection.</summary>
public class DeckList : NList;
