namespace Gloamcraft.Battle;

/// <summary>A unit that a card puts on the field.</summary>
public partial class Minion : Creep;
