namespace Gloamcraft.Battle;

/// <summary>Facts of art templates that the simulation hands on to the views.</summary>
public interface ITemplateFacts
{
    float? LaneSortingFactor(ViewableBattleObject view) => null;
}
