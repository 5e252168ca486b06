namespace Gloamcraft.Client;

public static class TutorialHandExtensions
{
    public static void DispatchTutorialHandShown(this TutorialsModel model, TutorialHand? hand)
    {
        if (hand.Alive())
        {
            model.Dispatch(
                TutorialsModel.TutorialHandShow, new TutorialsModel.TutorialHandShowEventArgs(model, hand.TargetPosition));
        }
    }
}
