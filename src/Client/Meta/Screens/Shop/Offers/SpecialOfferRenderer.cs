namespace Gloamcraft.Client;

/// <summary>A deal that its picture and its words describe in full.</summary>
public class SpecialOfferRenderer : SpecialOfferRendererBase;
