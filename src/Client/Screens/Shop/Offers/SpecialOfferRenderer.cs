namespace Gloamcraft.Client;

/// <summary>An offer that is completely described by its picture and its text.</summary>
public class SpecialOfferRenderer : SpecialOfferRendererBase;
