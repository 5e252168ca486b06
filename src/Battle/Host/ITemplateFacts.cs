namespace Gloamcraft.Battle;

/// <summary>Data from art templates that the simulation passes on to the views.</summary>
public interface ITemplateFacts
{
    float? LaneSortingFactor(ViewableBattleObject view) => null;
}
